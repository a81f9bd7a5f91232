// The messages of the game server. A request is answered by the next number, with few exceptions.
#pragma once

namespace ProtocolBuf {

/// Message numbers by name; they pass as plain integers.
struct ProtocolDef {
  // The enum is unscoped, so a name turns into the int that SendPackage and Listen take without a
  // cast, and the struct around it keeps the names apart from the message classes of ProtocolBuf.
  // Whether a number is a request is told by its name and not by being odd or even: 4 is a
  // request, and so is 87. Values travel to the server and must match its own. They need not be
  // unique, since some numbers have two names. Groups go by topic, so look through the whole list
  // before giving out a number.
  enum Id : int {
    // clang-format off
    // Server-initiated messages
    Reserror_Pb = 2, Resreport_Pb = 3, Resusercoin_Pb = 18, Resusergold_Pb = 19,
    // No request here bears the name of either message, and counting back by one finds none: 42,
    // before Resupgbagitem_Pb, is the answer Resgeneralbag_Pb, and 607, before ResServerStop, is
    // the answer Resuseexchange. Listen suits such messages, as it hears a number whichever reply
    // brings it.
    Resupgbagitem_Pb = 43, ResServerStop = 608,
    // Login, accounts and payment
    Reqpassportlogin = 4, Respassportlogin = 5, Reqpassportregister_Pb = 462,
    // Pairs run over line ends: 463 answers 462 at the end of the line above, and 467 answers 466.
    // The numbers 464 and 465 have no name here, so counting on from 463 does not reach the next
    // pair.
    Respassportregister_Pb = 463, Reqnotuserlogin_Pb = 466, Resnotuserlogin_Pb = 467,
    // The login checks share one form of name but not one run of numbers: they are 590, 667, and
    // 705 to 711 in steps of two. Each is answered by the number after it, for example 590 by 591.
    Reqchecklogintq_Pb = 590, Reschecklogintq_Pb = 591, Reqcheckloginyj_Pb = 667,
    Rescheckloginyj_Pb = 668, Reqcheckloginyn_Pb = 705, Rescheckloginyn_Pb = 706,
    Reqchecklogin4399_Pb = 707, Reschecklogin4399_Pb = 708, Reqcheckloginleshi_Pb = 709,
    Rescheckloginleshi_Pb = 710, Reqcheckloginpptv_Pb = 711, Rescheckloginpptv_Pb = 712,
    // Player state and item bag
    Requserotherscore_Pb = 468, Resuserotherscore_Pb = 469, Requsercurcoin_Pb = 21,
    // 20, 21, 22 and 23 are four requests in a row, so the first three cannot be answered by the
    // next number. The answers with matching names lie three below: Resupstorageitem_Pb is 17 for
    // 20, Resusercoin_Pb 18 for 21, Resusergold_Pb 19 for 22. ProtocolClient takes the answer's
    // number from the table's resId and does not add one itself.
    Requsercurgold_Pb = 22, Requserotherpriority_Pb = 988, Resuserotherpriority_Pb = 989,
    // Login, accounts and payment
    Reqperson_Pb = 6, Resperson_Pb = 7, Reqlogin_Pb = 8, Reslogin_Pb = 9, Reqactivation_Pb = 10,
    Resactivation_Pb = 11, Reqcheckname_Pb = 12, Rescheckname_Pb = 13,
    // Player state and item bag
    Requsermain_Pb = 123, Resusermain_Pb = 16, Requseraction_Pb = 39, Resuseraction_Pb = 40,
    Req_rename_Pb = 739, Res_rename_Pb = 740, Reqsetuserstudy = 745, Ressetuserstudy = 746,
    // Home, tutorial and collections
    Reqgetuseregginfo = 753, Resgetuseregginfo = 754, Reqgetusereggreward = 755,
    // Reqgetusercardbag_Pb, 50, and Requsecardbag_Pb, 52 in the next group, look alike but are two
    // requests with answers of their own, 51 and 53.
    Resgetusereggreward = 756, Reqgetusercardbag_Pb = 50, Resgetusercardbag_Pb = 51,
    // Generals and cards
    Requsecardbag_Pb = 52, Resusecardbag_Pb = 53, Reqaddgeneralexp_Pb = 54,
    Resaddgeneralexp_Pb = 55, Reqgeneralbag_Pb = 41, Resgeneralbag_Pb = 42, Reqsellbag_Pb = 44,
    // Ressellcom_Pb follows Reqsellbag_Pb, 44, so this pair is found by number and not by name. A
    // search for "Ressellbag" finds nothing.
    Ressellcom_Pb = 45, Reqgetgeneral_Pb = 46, Resgetgeneral_Pb = 47, Reqgetgeneralinfo_Pb = 48,
    Resgetgeneralinfo_Pb = 49, Reqaddgeneralqua_Pb = 56, Resaddgeneralqua_Pb = 57,
    // Guild
    Reqgetunionmoney_Pb = 316, Resgetunionmoney_Pb = 317, Reqgetuserbuygold_Pb = 318,
    // The numbers 316 to 319 are named a second time further down in the guild group, where 319 is
    // Resgetuserbuygold without the suffix. Both names are one message to ProtocolClient, since
    // its listeners are kept by number. A switch with a case for each name would not compile.
    Resgetuserbuygold_Pb = 319,
    // Generals and cards
    ReqresetGeneral_Pb = 323, ResresetGeneral_Pb = 324, Reqresetgeneralneedgold_Pb = 675,
    // Case matters in these names: ReqresetGeneral_Pb, 323, has a capital G, while
    // Reqresetgeneralneedgold_Pb, 675, has a small one. They are separate requests, answered by
    // 324 and 676.
    Resresetgeneralneedgold_Pb = 676, Requserskillpoint_Pb = 363, Resuserskillpoint_Pb = 364,
    // Player state and item bag
    Requpgeneralskill_Pb = 365, Resupgeneralskill_Pb = 366, Reqgetuserexp = 367,
    // Follows Reqgetuserexp, 367, though the name lacks "get" and has a suffix that the request
    // does not. Making an answer's name from its request's name would miss it.
    Resuserexp_Pb = 368,
    // Generals and cards
    Reqgetgeneralbagnum = 397, Resgetgeneralbagnum = 398,
    // Card draws
    Reqgetluckyinfo = 721, Resgetluckyinfo = 722, Requselucky = 723, Resuselucky = 724,
    // Campaign
    Reqgetpart_Pb = 87, Resgetpart_Pb = 88, Reqpartchapter_Pb = 89, Respartchapter_Pb = 90,
    // The requests from 87 to 97 have near doubles in small letters from 855 to 862, such as
    // reqgetpart beside Reqgetpart_Pb. Those are other numbers, so a slip in case or suffix
    // compiles and asks for a different message: 855 in place of 87.
    Reqchapterinfo_Pb = 91, Reschapterinfo_Pb = 92, Reqchapterstage_Pb = 93,
    Reschapterstage_Pb = 94, Reqstageinfo_Pb = 95, Resstageinfo_Pb = 96,
    Reqchapterreward_Pb = 97, Reschapterreward_Pb = 98,
    // General details and equipment
    Reqenhanced_Pb = 58, Resenhanced_Pb = 59, Reqequipupqua_Pb = 60, Resequipupqua_Pb = 61,
    Reqaddstone_Pb = 66, Resaddstone_Pb = 67, Reqdelstone_Pb = 68, Resdelstone_Pb = 69,
    Reqstonemake_Pb = 357, Resstonemake_Pb = 358,
    // Battles and line-ups
    Requsercorps_Pb = 70, Resusercorps_Pb = 71, Resupcorpsmem_Pb = 72,
    // Resupcorpsmem_Pb, 72, has no request of its own name. It lies between the answer 71 and the
    // request 73, which shifts the pairs from here on: requests are even up to 70 and odd from 73,
    // as in 73 with 74 and 75 with 76.
    Reqcorpschangemem_Pb = 73, Rescorpschangemem_Pb = 74, Reqcorpschangeorder_Pb = 75,
    // The request 124 comes right after another request, Requsermain_Pb, 123, so 123 is not
    // answered by the next number. The answer with its name, Resusermain_Pb, is 16.
    Rescorpschangeorder_Pb = 76, Reqcorpsdelallmem_Pb = 124, Rescorpsdelallmem_Pb = 125,
    // Chat, mail, friends and leaderboards
    Reqgetunionsimpleinfo = 749, Resunionsimple_Pb = 750,
    // Player state and item bag
    Requpstorageitem_Pb = 20, Resupstorageitem_Pb = 17, Reqsellitem_Pb = 23,
    // After 24 the numbers 25 and 26 have no name here, and the next pair is 27 with 28.
    Ressellitem_Pb = 24, Reqstorageuse_Pb = 27, Resstorageuse_Pb = 28,
    Reqstorageuseselect_Pb = 790, Resstorageuseselect_Pb = 791,
    // Chat, mail, friends and leaderboards
    Reqgetmail_Pb = 29, Resgetmail_Pb = 30, Reqreadmail_Pb = 31, Resreadmail_Pb = 32,
    Reqgetaffix_Pb = 33, Resgetaffix_Pb = 34, Reqdelmail_Pb = 35, Resdelmail_Pb = 36,
    Reqnewmailnum_Pb = 37, Resnewmailnum_Pb = 38,
    // Arena, ladder, world boss and escort
    Reqsportsinfo_Pb = 99, Ressportsinfo_Pb = 100, Reqsportslog_Pb = 107, Ressportslog_Pb = 108,
    // Battles and line-ups
    Reqstartsports_Pb = 103, Resstartsports_Pb = 104, Reqendsports_Pb = 105,
    Resendsports_Pb = 106, ReqGetSportReward_Pb = 751, ResGetSportReward_Pb = 752,
    // Chat, mail, friends and leaderboards
    Reqgetfriend_Pb = 109, Resgetfriend_Pb = 110, ReqDelFriends_Pb = 111,
    // The spelling changes within this run: ReqDelFriends_Pb has capitals and a plural,
    // Reqgetapply_Pb has neither. The numbers stay regular, with odd requests from 109 to 121,
    // each followed by its answer.
    ResDelFriends_Pb = 112, Reqgetapply_Pb = 113, Resgetapply_Pb = 114, ReqAddFriends_Pb = 115,
    ResAddFriends_Pb = 116, ReqYesFriends_Pb = 117, ResYesFriends_Pb = 118,
    ReqNoFriends_Pb = 119, ResNoFriends_Pb = 120, Reqgetrdafriend_Pb = 121,
    Resgetrdafriend_Pb = 122, ReqSendGift_Pb = 212, ResSendGift_Pb = 213,
    ReqReceiveGift_Pb = 214, ResReceiveGift_Pb = 215, Requserfvalue_Pb = 148,
    // The friend battle is split over two groups: its start is 741 with 742 here, and its end, 743
    // with 744, stands under battles. A change to one usually concerns the other.
    Resuserfvalue_Pb = 149, Reqfriendstartwar_Pb = 741, Resfriendstartwar_Pb = 742,
    // Battles and line-ups
    Reqfriendendwar_Pb = 743, Resfriendendwar_Pb = 744, Reqstartwar_Pb = 81,
    Resstartwar_Pb = 82,
    // Campaign
    Reqendwar_Pb = 83, Resendwar_Pb = 84, Reqcommonraid_Pb = 85, Rescommonraid_Pb = 86,
    // Battles and line-ups
    Reqgethelp_Pb = 126, Resgethelp_Pb = 127, Reqseniorwar_Pb = 142, Resseniorwar_Pb = 143,
    // Campaign
    Reqendseniorwar_Pb = 144, Resendseniorwar_Pb = 145, Reqresetstageneed = 717,
    // Three requests have "resetstage" in their names: Reqresetstageneed is 717, Reqdoresetstage
    // 719, and Reqresetstage_Pb 636 in the treasure hunt group. Choose by the whole name, since
    // all three are plain integers and the compiler accepts one for another.
    Resresetstageneed = 718, Reqdoresetstage = 719, Resdoresetstage = 720,
    Reqgeneralhandbook_Pb = 138, Resgeneralhandbook_Pb = 139,
    // Activities and shops
    Reqcycelchapter_Pb = 140, Rescycelchapter_Pb = 141,
    // Reward hubs, sign-in and achievements
    Reqachievement_Pb = 132, Resachievement_Pb = 133, Resupoverachievement_Pb = 497,
    // The number before Reqgetachievementpandect_Pb, 497, is an answer without a request of its
    // name: 496 is the answer Resgetuserhonour. So the pairs begin anew at 498, with 499 as the
    // answer.
    Reqgetachievementpandect_Pb = 498, Resgetachievementpandect_Pb = 499, Reqgetreward_Pb = 500,
    Resgetreward_Pb = 501, Reqdodecompose_ach_Pb = 766, Resdodecompose_ach_Pb = 767,
    // Activities and shops
    Requpshopitem_Pb = 134, Resupshopitem_Pb = 135, Reqshopbuy_Pb = 136, Resshopbuy_Pb = 137,
    Reqshoppropprice_Pb = 154, Resshoppropprice_Pb = 155, Requnionshop_Pb = 320,
    // 320 is followed by a request, 321, and so is 502 by 503. Neither shop request is therefore
    // answered by the next number, while the price requests are: 321 by 322 and 503 by 504. The
    // numbers 320 to 322 have second names in a later group of shops.
    Requnionpropprice_Pb = 321, Resunionpropprice_Pb = 322, Reqgetfeatshop = 502,
    // Rescwshoppropprice_Pb has "cw" where its request, 503, has "feat". The number joins them,
    // and the name gives no hint of it.
    Reqgetfeatpropprice = 503, Rescwshoppropprice_Pb = 504, Reqtequippropprice_Pb = 850,
    // Requpequipprop has no answer of its name, and the next number, 853, is the request
    // ReqDelChatInfo_Pb.
    Restequippropprice_Pb = 851, Requpequipprop = 852,
    // Campaign map, exploration and daily errands
    Reqovererrand_Pb = 130, Resovererrand_Pb = 131, Reqgeterrand = 128,
    // Resuperranditem_Pb, 129, follows Reqgeterrand, 128. This pair is listed after 130 and 131,
    // so the order of the lines is not the order of the numbers.
    Resuperranditem_Pb = 129, Reqgetuserlive = 768, Resgetuserlive = 769, Reqdolivereward = 770,
    Resdolivereward = 771,
    // Player state and item bag
    Requserallhead_Pb = 150, Resuserallhead_Pb = 151, Reqsetuserhead_Pb = 152,
    Ressetuserhead_Pb = 153,
    // Chat, mail, friends and leaderboards
    Reqchatconfig_Pb = 156, Reschatconfig_Pb = 157, Reqwordchat_Pb = 158, Reswordchat_Pb = 159,
    Requserinfo_Pb = 160, Resuserinfo_Pb = 161,
    // Activities and shops
    Reqactivity_Pb = 146, Resactivity_Pb = 147, Reqgetscore_Pb = 164, Resgetscore_Pb = 165,
    Requserscore_Pb = 166, Resuserscore_Pb = 167, Reqgetscorerank_Pb = 168,
    Resgetscorerank_Pb = 169,
    // Arena, ladder, world boss and escort
    Reqgetuserbossinfo_Pb = 190, Resgetuserbossinfo_Pb = 191, Reqgetbossinfo_Pb = 192,
    Resgetbossinfo_Pb = 193, Reqbossrank_Pb = 194, Resbossrank_Pb = 195,
    Reqbossinspire_Pb = 196, Resbossinspire_Pb = 197, Reqbossbuynumneedgold_Pb = 198,
    Resbossbuynumneedgold_Pb = 199, Reqstartboss_Pb = 200, Resstartboss_Pb = 201,
    Reqendboss_Pb = 202, Resendboss_Pb = 203,
    // Home, tutorial and collections
    Reqsetuserguide_Pb = 170, Ressetuserguide_Pb = 171,
    // Campaign map, exploration and daily errands
    Reqgetuserbattle_Pb = 172, Resupuserbattle_Pb = 173, Reqstartbattle_Pb = 174,
    // Reqstartbattle_Pb, 174, Reqnextstep_Pb, 175, and Reqentrypoint_Pb, 176, are requests in a
    // row. Only the last of them has its answer at the next number, 177.
    Reqnextstep_Pb = 175, Reqentrypoint_Pb = 176, Resentrypoint_Pb = 177,
    Reqstartbattlewar_Pb = 178, Resstartbattlewar_Pb = 179, Reqendbatlewar_Pb = 180,
    // Resendbatlewar_Pb, 181, and Resendbattlewar_Pb, 187, differ by a single "t" and are two
    // messages, with the requests 180 and 186. Correcting the spelling of the first would make the
    // name clash with the second.
    Resendbatlewar_Pb = 181, Requserelive_Pb = 182, Resuserelive_Pb = 183, Requserange_Pb = 184,
    // The name at 185 starts with "Re" and not "Res", yet it stands where the answer to
    // Requserange_Pb, 184, belongs. A search for answers by prefix passes over it.
    ReRandomsentrypoint_Pb = 185, Reqendbattlewar_Pb = 186, Resendbattlewar_Pb = 187,
    Reqgetbattlemem_Pb = 188, Resupbattlemem_Pb = 189, Reqgetoverbattle = 679,
    Resgetoverbattle_Pb = 680,
    // Generals and cards
    ReqGetGeneralShape = 204, Resupshape_Pb = 205, ReqBuyGeneralShape = 206,
    ResBuyGeneralShape = 207, ReqUseGeneralShape = 208, ResUseGeneralShape = 209,
    ReqComposeShape = 210, ResComposeShape = 211,
    // Login, accounts and payment
    Reqshoppropinfo = 216, Resshoppropinfo = 217,
    // Reward hubs, sign-in and achievements
    Reqserversign_Pb = 218, Resserversign_Pb = 219, Reqsign_Pb = 220, Ressign_Pb = 221,
    Reqonlyday_Pb = 222, Resonlyday_Pb = 223, Requsecountday_Pb = 224, Resusecountday_Pb = 225,
    // Reqvipsign_Pb, 399, stands among numbers from 218 to 229 because it belongs to the same
    // topic. Its answer is 400, while the next name on the line goes back to 226.
    Reqvipsign_Pb = 399, Resvipsign_Pb = 400, Reqopenreward_Pb = 226, Resopenreward_Pb = 227,
    Reqopen_Pb = 228, Resopen_Pb = 229,
    // Generals and cards
    Reqdodecompose_Pb = 244, Resdodecompose_Pb = 245, Reqreturnshop_Pb = 246,
    Resreturnshop_Pb = 247, Reqbuygeneralbyreturn_Pb = 248, Resbuygeneralbyreturn_Pb = 249,
    // Reward hubs, sign-in and achievements
    Reqgetfirstbuygold_Pb = 236, Resgetfirstbuygold_Pb = 237, Requsefirstbuygold = 238,
    Resusefirstbuygold = 239, Reqgetgolv = 240, Resgetgolv = 241, Requsegolv = 242,
    Resusegolv = 243, Reqlvreturngold_Pb = 230, Reslvreturngold_Pb = 231,
    Reqopenlvreturngold = 232, Resopenlvreturngold = 233, Reqonlydayreturngold_Pb = 234,
    Resonlydayreturngold_Pb = 235,
    // Campaign map, exploration and daily errands
    Requpexplore_Pb = 250, Resupexplore_Pb = 251, Reqstartexplore_Pb = 252,
    Resstartexplore_Pb = 253, Reqoverexplore_Pb = 254, Resoverexplore_Pb = 255,
    Reqdoopenexplore_Pb = 369, Resdoopenexplore_Pb = 370,
    // Guild
    Reqcanaddunion_Pb = 256, Rescanaddunion_Pb = 257, Reqonlyname_Pb = 258,
    ResFUcanaddunion_Pb = 259, ReqCUonlyname_Pb = 260, ResCUcommon_Pb = 261,
    // Requests here can be named after what they carry: Reqonlyidint_Pb, 264, says nothing of the
    // Resunioninfo_Pb, 265, that follows it. Such a name is no guide to where a request is used,
    // so follow the number to its answer.
    Reqselfunion_Pb = 262, Resselfunion_Pb = 263, Reqonlyidint_Pb = 264, Resunioninfo_Pb = 265,
    // The same holds for Reqonlyuid_Pb, 266, with Resunionmeminfo_Pb, 267, and for Reqpage_Pb,
    // 268, with Resunionlog_Pb, 269.
    Reqonlyuid_Pb = 266, Resunionmeminfo_Pb = 267, Reqpage_Pb = 268, Resunionlog_Pb = 269,
    Requnionapply_Pb = 270, Resunionapply_Pb = 271, Reqapplyaddunion = 272,
    Resapplyaddunion = 273, Reqagreeapply = 274, Resagreeapply = 275, Reqcancelapply = 276,
    Rescancelapply = 277, Requnionmem_Pb = 278, Resunionmem_Pb = 279, Reqfiremem = 280,
    Resfiremem = 281, Requnionrank_Pb = 282, Resunionrank_Pb = 283, Requniondesc_Pb = 284,
    Resuniondesc_Pb = 285, Requnionsendmoney_Pb = 286, Resunionsendmoney_Pb = 287,
    Requnionsendmoneyinfo_Pb = 288, Resunionsendmoneyinfo_Pb = 289, Requniongetmoney_Pb = 290,
    Resuniongetmoney_Pb = 291, Requnionmoneyrobs_Pb = 292, Resunionmoneyrobs_Pb = 293,
    Requnionsendmoneylog_Pb = 294, Resunionsendmoneylog_Pb = 295, Requniongetmoneylog_Pb = 296,
    Resuniongetmoneylog_Pb = 297, Requnionstage_Pb = 298, Resunionstage_Pb = 299,
    Reqcreateunionstage = 300, Rescreateunionstage = 301, Requnionstartwar_Pb = 302,
    Resunionstartwar_Pb = 303, Requnionendwar_Pb = 304, Resunionendwar_Pb = 305,
    Requnionsalariesinfo_Pb = 306, Resunionsalariesinfo_Pb = 307, Reqsendsalaries = 308,
    Ressendsalaries = 309, Reqgetsalaries = 310, Resgetsalaries = 311,
    Requnionsendsalarieslog_Pb = 312, Resunionsendsalarieslog_Pb = 313, Reqonlytype_Pb = 314,
    // ResGetunionrank_Pb, 315, comes after Reqonlytype_Pb, 314, and is a different message from
    // Resunionrank_Pb, 283, which follows Requnionrank_Pb, 282. Requserunionmoney_Pb and
    // Resuserunionmoney_Pb are second names for 316 and 317.
    ResGetunionrank_Pb = 315, Requserunionmoney_Pb = 316, Resuserunionmoney_Pb = 317,
    // Second names for 318 and 319. If one of these values changes, its twin in the earlier guild
    // group has to change with it, or the two names part silently.
    Requsergold_Pb = 318, Resgetuserbuygold = 319,
    // Activities and shops
    Reqgetunionshop = 320, Reqgetunionpropprice = 321, Resgetunionpropprice = 322,
    // Guild
    Reqgetchecktype = 650, Resgetchecktype = 651, Reqchangechecktype = 652,
    Reschangechecktype = 653, ReqImpeachLeader = 677, ResImpeachLeader = 678,
    Reqtestunionmoney = 699, Restestunionmoney = 700,
    // Arena, ladder, world boss and escort
    Reqgetusercarry_Pb = 325, Resgetusercarry_Pb = 326, Reqoutsupplies_Pb = 327,
    Resoutsupplies_Pb = 328, Reqcarryoldrank_Pb = 329, Rescarryoldrank_Pb = 330,
    Reqgetrankreward_Pb = 331, Resgetrankreward_Pb = 332, Reqcarrycurrank_Pb = 333,
    Rescarrycurrank_Pb = 334, Reqcanintercept_Pb = 335, Rescanintercept_Pb = 336,
    Reqinterceptinfo_Pb = 337, Resinterceptinfo_Pb = 338, Reqstartintercept_Pb = 339,
    Resstartintercept_Pb = 340, Reqendintercept_Pb = 341, Resendintercept_Pb = 342,
    Reqcarrytask_Pb = 343, Rescarrytask_Pb = 344, Reqrefreshtask_Pb = 345,
    Resrefreshtask_Pb = 346, Reqstartcarry_Pb = 347, Resstartcarry_Pb = 348,
    Reqcarryinfo_Pb = 349, Rescarryinfo_Pb = 350, Reqcaryyvictim_Pb = 351,
    // The request, 351, is spelled "caryy" and this answer "carry", so a search for either
    // spelling finds half of the pair.
    Rescarryvictim_Pb = 352, Reqendcarry_Pb = 353, Resendcarry_Pb = 354,
    Reqclearintercepttime_Pb = 355, Resclearintercepttime_Pb = 356, Reqgetcountryadd_Pb = 407,
    // Requests from 401 to 413 are listed out of order, 407 before 405 and 403. Their pairs are
    // whole all the same: 407 with 408, 405 with 406, 403 with 404.
    Resgetcountryadd_Pb = 408, Reqgetfriendbycountry_Pb = 405, Resgetfriendbycountry_Pb = 406,
    Reqgethelplog_Pb = 403, Resgethelplog_Pb = 404, Reqgettalent_Pb = 411,
    Resgettalent_Pb = 412, Reqopencountryadd_Pb = 409, Resopencountryadd_Pb = 410,
    Requplvtalent_Pb = 413, Resuplvtalent_Pb = 414, Reqgetcarrycorpmem = 401,
    // Resupcarrylv, 666, has no request of its name. Its neighbours are the answer 665,
    // Resgetbuycoinreward, and the request 667, Reqcheckloginyj_Pb, both from other topics.
    Resgetcarrycorpmem = 402, Resupcarrylv = 666, Reqgetuserviclog = 747,
    Resgetuserviclog = 748,
    // Activities and shops
    Reqgetluckydial = 359, Rspgetluckydial = 360, Reqdoluckydial = 361, Rspdoluckydial = 362,
    // General details and equipment
    Reqbatchsellitem_Pb = 381, Resbatchsellitem_Pb = 382, Reqdotakeoffnewequip = 375,
    Resdotakeoffnewequip = 376, Reqdotakeoffcardnewequip = 609, Resdotakeoffcardnewequip = 610,
    Requsenewequip_Pb = 373, Resusenewequip_Pb = 374, ReqgetNewEquip = 371,
    // The equipment numbers 371 to 382 are complete but shuffled over these lines: 381 comes first
    // and 371 near the end. The answer 372 follows ReqgetNewEquip, 371, though their names differ.
    Resupnewequipitem_Pb = 372, Requpenchantitem_Pb = 377, Resupenchantitem_Pb = 378,
    Requseenchant_Pb = 379, Resuseenchant_Pb = 380,
    // Reward hubs, sign-in and achievements
    Requserprivilege_Pb = 393, Resuserprivilege_Pb = 394, Reqgetprivilegereward_Pb = 613,
    Resgetprivilegereward_Pb = 614,
    // Login, accounts and payment
    Reqonlyidinttestpay_Pb = 395, Resonlyidinttestpay_Pb = 396, Reqgetpayorder_Pb = 592,
    Resgetpayorder_Pb = 593, ReqAppPay = 654, ResAppPay = 655, Reqgetusepayprop_Pb = 598,
    Resgetusepayprop_Pb = 599, Reqafterpay_Pb = 604, Resafterpay_Pb = 605,
    Reqqqpaysuccess = 713, Resqqpaysuccess = 714, Reqipengtaiorder = 715,
    Resipengtaiorder = 716,
    // Home, tutorial and collections
    Reqgetgoddess_Pb = 383, Resgetgoddess_Pb = 384, Reqdoactivate_Pb = 385,
    Resdoactivate_Pb = 386, Reqdouplv_Pb = 387, Resdouplv_Pb = 388, Reqdoupstar_Pb = 389,
    Resdoupstar_Pb = 390, Reqdosetwar_Pb = 391, Resdosetwar_Pb = 392, Reqinbanner_Pb = 415,
    Resinbanner_Pb = 416, Reqoutbanner_Pb = 417, Resoutbanner_Pb = 418,
    Reqgetbannerinfo_Pb = 419, Resgetbannerinfo_Pb = 420, Reqgetbannergeneralbase_Pb = 421,
    Resgetbannergeneralbase_Pb = 422,
    // Guild
    ReqgetUnionBoss = 423, Resunionnoboss_Pb = 424, Resunionhaveboss_Pb = 425,
    // Before this, ReqgetUnionBoss, 423, is followed by two answers, Resunionnoboss_Pb, 424, and
    // Resunionhaveboss_Pb, 425. A table entry has one resId, and Finish reports that number as
    // missing when a reply brings only the other, so a null message need not mean that the request
    // failed.
    Reqcallboss = 426, Rescallboss = 427, Requnionbossrank_Pb = 428, Resunionbossrank_Pb = 429,
    Requnionbossbuynumneedgold_Pb = 430, Resunionbossbuynumneedgold_Pb = 431,
    Reqstartunionboss_Pb = 432, Resstartunionboss_Pb = 433, Reqendunionboss_Pb = 434,
    Resendunionboss_Pb = 435, Requnionauction_Pb = 436, Resunionauction_Pb = 437,
    Requnionbidder_Pb = 438, Resunionbidder_Pb = 439, Requnionauctionlog_Pb = 440,
    Resunionauctionlog_Pb = 441, Requnionbidderlog_Pb = 442, Resunionbidderlog_Pb = 443,
    Reqgettreeinfo = 444, Resgettreeinfo = 445, Requnionwaterlog_Pb = 446,
    Resunionwaterlog_Pb = 447, Requnionmoneytreefriend_Pb = 448,
    Resunionmoneytreefriend_Pb = 449, Reqdowater = 450, Resdowater = 451, ReqdoHarvest = 452,
    ResdoHarvest = 453, Requniontechinfo_Pb = 454, Resuniontechinfo_Pb = 455,
    Reqdounionstudy = 456, Resdounionstudy = 457, Reqdouserstudy = 458, Resdouserstudy = 459,
    Reqdodonate = 460, Resdodonate = 461, Reqgetusertecheft = 656, Resgetusertecheft = 657,
    // Activities and shops
    Reqgetsportsshop = 470, Reqgetsportspropprice = 471, Resgetsportspropprice = 472,
    // Arena, ladder, world boss and escort
    Reqgetmultsports = 473, Resgetmultsports = 474, Reqbuyatknum = 475, Resbuyatknum = 476,
    // Requests are odd in this run, from 473 to 495, whereas in the guild group just before the
    // shops they are even, from 426 to 460. Adding one to a request works in both; a test for odd
    // or even does not.
    Reqmultgetreward = 477, Resmultgetreward = 478, Reqmultgetcanatk = 479,
    Resmultgetcanatk = 480, Reqmultrefreshcanatk = 481, Resmultrefreshcanatk = 482,
    Reqdoworship = 483, Resdoworship = 484, Reqgetmultsportuserinfo = 485,
    Resgetmultsportuserinfo = 486, Reqgetmultsportranklist = 487, Resgetmultsportranklist = 488,
    Reqgetmultsportsportslog = 489, Resgetmultsportsportslog = 490, Reqmultsportstartwar = 491,
    Resmultsportstartwar = 492, Reqmultsportendwar = 493, Resmultsportendwar = 494,
    Reqgetuserhonour = 495, Resgetuserhonour = 496, Reqgetmultserverurl = 760,
    Resgetmultserverurl = 761,
    // Player state and item bag
    Requserfeat_Pb = 505, Resuserfeat_Pb = 506,
    // Country war
    Reqcwgetinfo_Pb = 507, Rescwgetinfo_Pb = 508, Reqcwgetrank_Pb = 509, Rescwgetrank_Pb = 510,
    Reqcwgetcanuser_Pb = 511, Rescwgetcanuser_Pb = 512, Reqcwgetsupport_Pb = 513,
    Rescwgetsupport_Pb = 514, Reqdosupport = 515, Resdosupport = 516, Reqcwgetraffle_Pb = 517,
    Rescwgetraffle_Pb = 518, Reqdoraffle = 519, Resdoraffle = 520, Reqgetraffleitem = 521,
    Resgetraffleitem = 522, Reqcwgetranklog_Pb = 523, Rescwgetranklog_Pb = 524,
    Reqcwgetaddgames_Pb = 525, Rescwgetaddgames_Pb = 526, Reqcwgetgamesuser_Pb = 527,
    Rescwgetgamesuser_Pb = 528, Reqdoaddgames = 529, Resdoaddgames = 530,
    Reqcwgettheater_Pb = 531, Rescwgettheater_Pb = 532, Reqcwaddgameswar_Pb = 533,
    Rescwaddgameswar_Pb = 534, Reqcwgetkillrank_Pb = 535, Rescwgetkillrank_Pb = 536,
    Reqcwgettheaterresult_Pb = 537, Rescwgettheaterresult_Pb = 538, Reqcwgetallresult_Pb = 539,
    // Reqcwupnpclv, 541, is followed by Rescwneednum_Pb, 542, whose name tells nothing of the
    // request. It resembles Rescwbuybossneednum_Pb, 548, which follows Reqcwbuyboss_Pb, 547.
    Rescwgetallresult_Pb = 540, Reqcwupnpclv = 541, Rescwneednum_Pb = 542, Reqcwbuybuff = 543,
    Rescwbuybuff = 544, Reqdorevive = 545, Resdorevive = 546, Reqcwbuyboss_Pb = 547,
    Rescwbuybossneednum_Pb = 548, Reqcwstartwar_Pb = 549, Rescwstartwar_Pb = 550,
    Reqcwendwar_Pb = 551, Rescwendwar_Pb = 552,
    // Activities and shops
    Reqgetdrummershop_Pb = 553, Resgetdrummershop_Pb = 554, Resadddrummershop_Pb = 555,
    // Resadddrummershop_Pb, 555, has no request of its name and comes after another answer, 554.
    // The pairs go on from 556 with even requests, where 553 was odd.
    Reqbuydrummerprop = 556, Resbuydrummerprop = 557, Reqdeldrummer = 558, Resdeldrummer = 559,
    ReqGetRank = 560, ResGetRank = 561,
    // Campaign
    ReqGetFirstStage = 562, ResGetFirstStage = 563, ReqUseFirstStage = 564,
    ResUseFirstStage = 565,
    // Player state and item bag
    Reqnotice_Pb = 594, Resnotice_Pb = 595,
    // Reward hubs, sign-in and achievements
    Reqgettsinfo_Pb = 600, Resgettsinfo_Pb = 601, Requsetsreward_Pb = 602,
    // The pair 606 and 607 borders on ResServerStop, 608, so no further number is free right after
    // it.
    Resusetsreward_Pb = 603, Requseexchange = 606, Resuseexchange = 607,
    Reqagcountgold_Pb = 574, Resagcountgold_Pb = 575, Reqdogetcountpay_Pb = 576,
    Resdogetcountpay_Pb = 577, Reqgetcountusegold_Pb = 578, Resgetcountusegold_Pb = 579,
    Reqdogetcountusegold_Pb = 580, Resdogetcountusegold_Pb = 581, Reqgetonepay_Pb = 582,
    Resgetonepay_Pb = 583, Reqdogetonepay_Pb = 584, Resdogetonepay_Pb = 585,
    Reqgetcountgetitem_Pb = 586, Resgetcountgetitem_Pb = 587, Reqdogetcountgetitem_Pb = 588,
    Resdogetcountgetitem_Pb = 589, Reqascorpsscore_Pb = 566, Resascorpsscore_Pb = 567,
    Reqdogetcorpsscore_Pb = 568, Resdogetcorpsscore_Pb = 569, Reqascorpsscoreten_Pb = 776,
    Resascorpsscoreten_Pb = 777, Reqasunionlv_Pb = 570, Resasunionlv_Pb = 571,
    // The "star" messages hold the numbers 782 to 787, but are spread over three lines and listed
    // as 782, 783, 786, 787, 784, 785. Reqascorpsscore_star_Pb, 782, and Reqascorpsscore_Pb, 566,
    // are different requests.
    Reqdogetunionlv_Pb = 572, Resdogetunionlv_Pb = 573, Reqascorpsscore_star_Pb = 782,
    Resascorpsscore_star_Pb = 783, Reqdogetstar_Pb = 786, Resdogetstar_Pb = 787,
    Reqascorpsscoreten_star_Pb = 784, Resascorpsscoreten_star_Pb = 785,
    Reqgetdayaction_Pb = 611, Resgetdayaction_Pb = 612, Reqgetactivityhints_Pb = 615,
    Resgetactivityhints_Pb = 616, Reqgetwonderfulactivityhints_Pb = 788,
    Resgetwonderfulactivityhints_Pb = 789,
    // Star mansion and treasure hunt
    Reqtreasuregetusertreasure_Pb = 617, Restreasuregetusertreasure_Pb = 618,
    Reqtreasureenterstage_Pb = 619, Restreasureupwarstage_Pb = 620,
    // Reqtreasureenterstage_Pb, 619, is followed by two answers, 620 for "war" and 621 for "box".
    // Code that waits for 620 alone does not hear 621, since listeners are kept by number.
    Restreasureupboxstage_Pb = 621, Reqstreasurebuybuff_Pb = 622, Resstreasurebuybuff_Pb = 623,
    // Battles and line-ups
    Reqstarttreasurewar_Pb = 624, Resstarttreasurewar_Pb = 625, Reqendtreasurewar_Pb = 626,
    Resendtreasurewar_Pb = 627,
    // Star mansion and treasure hunt
    Reqtruesuregetbox_Pb = 628, Restreasuregetbox_Pb = 629, Reqstreasurecwgetraffle_Pb = 630,
    // The treasure names are spelled in several ways: "treasure", "streasure", and "truesure" in
    // 628. The spelling is part of the name and says nothing of the pair, which is 632 with 633
    // here.
    Resstreasurecwgetraffle_Pb = 631, Reqtreasuredoraffle_Pb = 632,
    Restreasuredoraffle_Pb = 633, Reqstreasuregetraffleitem_Pb = 634,
    Resstreasuregetraffleitem_Pb = 635, Reqresetstage_Pb = 636, Resresetstage_Pb = 637,
    // ReqresetPrice_Pb, 648, is listed ahead of Reqgetinvite, 638, because it belongs with the
    // stage reset before it. The invitations then run from 638 to 647 without a gap.
    ReqresetPrice_Pb = 648, ResresetPrice_Pb = 649, Reqgetinvite = 638, Resgetinvite = 639,
    Reqdosend = 640, Resdosend = 641, Reqdogetsendreward = 642, Resdogetsendreward = 643,
    Reqdoinvitereward = 644, Resdoinvitereward = 645, Reqdogetinvitereward = 646,
    Resdogetinvitereward = 647,
    // Reward hubs, sign-in and achievements
    Reqgetbuycoininfo_Pb = 658, Resgetbuycoininfo_Pb = 659, Reqgetserialbuycoin = 660,
    Resgetserialbuycoin = 661, Reqdobuycoin = 662, Resdobuycoin = 663,
    Reqgetbuycoinreward = 664, Resgetbuycoinreward = 665, Reqgetwarhints_Pb = 669,
    Resgetwarhints_Pb = 670, Reqonlinereward_Pb = 671, Resonlinereward_Pb = 672,
    Reqdogetonlinereward_Pb = 673, Resdogetonlinereward_Pb = 674,
    // Home, tutorial and collections
    Reqgetusercityinfo = 691, Resgetusercityinfo = 692, ReqgetBuyCityExpNeed = 693,
    ResgetBuyCityExpNeed = 694, ReqbuyCityExp = 695, ResbuyCityExp = 696,
    // Reward hubs, sign-in and achievements
    Reqgetmastery_Pb = 681, Resgetmastery_Pb = 682, Reqgetmasterylist_Pb = 683,
    Resgetmasterylist_Pb = 684, Reqmasteryuplv_Pb = 685, Resmasteryuplv_Pb = 686,
    // Reqgetmasteryreset_Pb, 687, and Reqmasteryreset_Pb, 689, differ by "get" alone. Their
    // answers are 688 and 690.
    Reqgetmasteryreset_Pb = 687, Resgetmasteryreset_Pb = 688, Reqmasteryreset_Pb = 689,
    Resmasteryreset_Pb = 690, Reqaggetpayrank_Pb = 697, Resaggetpayrank_Pb = 698,
    Reqacclaiminfo_Pb = 701, Resacclaiminfo_Pb = 702, Reqacclaimgetreward_Pb = 703,
    Resacclaimgetreward_Pb = 704, Reqgetlogininfo_Pb = 725, Resgetlogininfo_Pb = 726,
    Reqdogetloginreward_Pb = 727, Resdogetloginreward_Pb = 728,
    // Activities and shops
    Reqgetrushinfo = 729, Resgetrushinfo = 730, Reqgetrushcurnum = 731, Resgetrushcurnum = 732,
    Reqdobuyrushprop = 733, Resdobuyrushprop = 734,
    // Reward hubs, sign-in and achievements
    ReqgetCountNumInfo_Pb = 735, ResgetCountNumInfo_Pb = 736, ReqdoGetReward_Pb = 737,
    ResdoGetReward_Pb = 738, Reqcountryurl_Pb = 758, Rescountryurl_Pb = 759,
    ReqGetConsume_Pb = 762, ResGetConsume_Pb = 763, ReqGetAllConsume_Pb = 764,
    ResGetAllConsume_Pb = 765,
    // Home, tutorial and collections
    ReqGetGSState = 772, ResGetGSState = 773, ReqGetGSBase = 774, ResGetGSBase = 775,
    // Reward hubs, sign-in and achievements
    ReqGetSkillInfo = 778, ResGetSkillInfo = 779, ReqDoSkillReward = 780,
    ResDoSkillReward = 781,
    // Generals and cards
    Reqgeneralinherit_PbData = 798, Resinheritinfo_PbData = 799, Reqgeneralinherit_PbBack = 800,
    // Here the end of the name tells the two exchanges apart: "PbData" for 798 and 799, "PbBack"
    // for 800 and 801. The first answer, Resinheritinfo_PbData, also drops "general".
    Resgeneralinherit_PbBack = 801,
    // General details and equipment
    Reqgetweaponinfo_Pb = 802, Resgetweaponinfo_Pb = 803, Reqactivateweapon_Pb = 804,
    Resactivateweapon_Pb = 805, Reqcultivateweapon_Pb = 806, Rescultivateweapon_Pb = 807,
    ReqcultivateweaponSkill_Pb = 808, RescultivateweaponSkill_Pb = 809,
    Reqrecastweapon_Pb = 810, Resrecastweapon_Pb = 811, Reqwearweapon_Pb = 812,
    Reswearweapon_Pb = 813,
    // Campaign
    Reqgetrankinfo_Pb = 814, Resgetrankinfo_Pb = 815, Reqgeteightbattleformationinfo_Pb = 816,
    Resgeteightbattleformationinfo_Pb = 817, Reqreseteightbattleformationinfo = 818,
    Resreseteightbattleformationinfo = 819, Requseeightbattleformationprop_Pb = 820,
    Resuseeightbattleformationprop_Pb = 821, Reqeightbattleformationcommonraid_Pb = 822,
    Reseightbattleformationcommonraid_Pb = 823, ReqEightbattleformationStartWar = 824,
    // Reads "StartEnd" at 826, beside "StartWar" at 824. Take care in choosing between them, as
    // they differ in the last word alone.
    ResEightbattleformationStartWar = 825, ReqEightbattleformationStartEnd = 826,
    ResEightbattleformationStartEnd = 827,
    // Activities and shops
    Reqgetresetnum_Pb = 828, Resgetresetnum_Pb = 829, Reqaddhandbookpriority_Pb = 830,
    Resaddhandbookpriority_Pb = 831, ReqdoShareReward = 832, ResdoShareReward = 833,
    ReqgetFacebookInfo = 834, ResgetFacebookInfo = 835, ReqdoFacebookInvite = 836,
    ResdoFacebookInvite = 837, ReqdoInviteReward = 838, ResdoInviteReward = 839,
    // From 841 the numbers jump to 844; 842 and 843 have no name here.
    ReqdolikedReward = 840, ResdolikedReward = 841, ReqFreezeuser = 844, ResFreezeuser = 845,
    // Chat, mail, friends and leaderboards
    Reqgetchatinfo_Pb = 849, Resgetchatinfo_Pb = 848, ReqDelChatInfo_Pb = 853,
    // In the chat pair above, the answer comes first: Resgetchatinfo_Pb is 848 and
    // Reqgetchatinfo_Pb 849. Adding one to 849 gives 850, a shop request. The pair 853 and 854 has
    // the usual order again.
    ResDelChatInfo_Pb = 854,
    // Campaign
    reqgetpart = 855, resgetpart = 856, reqgetpartchapter = 857, resgetpartchapter = 858,
    reqgetchapterstage = 859, resgetchapterstage = 860, reqgetchapterreward = 862,
    // This answer, 861, lies below its request, reqgetchapterreward, 862, and 863 is already the
    // next request. Adding one to 862 would name reqeltestartwar.
    resgetchapterreward = 861, reqeltestartwar = 863, reseltestartwar = 864,
    // The spelling varies with "elte" here and "elite" in reqelitecommonraid, and "endtwar" has an
    // extra "t". A search for "elite" misses 863 to 866.
    reqelteendtwar = 865, reselteendtwar = 866, reqelitecommonraid = 867,
    reselitecommonraid = 868,
    // Battles and line-ups
    reqelitechangeorder = 869, reselitechangeorder = 870, reqelitechangemem = 871,
    reselitechangemem = 872,
    // Campaign
    reqelitegetmem = 873, reselitegetmem = 874, reqgeteliterank = 875, resgeteliterank = 876,
    // Reward hubs, sign-in and achievements
    reqoverexplore = 877, resoverexplore = 878, reqgetuserexchange = 885,
    // Though listed with reqoverexplore, 877, this pair is 885 and 886. The numbers 879 to 884
    // between them belong to the shops group that follows.
    resgetuserexchange = 886,
    // Activities and shops
    reqdowheelsurf = 880, resdowheelsurf = 879, reqgetwheelsurfinfo = 881,
    // The wheel's first pair is reversed, with the answer resdowheelsurf at 879 and the request at
    // 880. The request 881 follows at once, and from there the order is the usual one: 881 with
    // 882, 883 with 884.
    resgetwheelsurfinfo = 882, reqdobuydice = 883, resdobuydice = 884,
    // General details and equipment
    reqdonewenhanced = 887, resdonewenhanced = 888, reqdonewupquality = 889,
    resdonewupquality = 890, reqresetnewequipment = 891, resresetnewequipment = 892,
    // Home, tutorial and collections
    reqdoUpSupLv = 893, resdoUpSupLv = 894, reqdoUpSupEnhanced = 895, resdoUpSupEnhanced = 896,
    // Reward hubs, sign-in and achievements
    reqgetsalepay = 897, resgetsalepay = 898, reqdogetsalepaygold = 899,
    resdogetsalepaygold = 900,
    // Activities and shops
    reqgetdaypayhints = 901, resgetdaypayhints = 902, reqgetdaypay = 903, resgetdaypay = 904,
    reqdogetdaypaydayreward = 905, resdogetdaypaydayreward = 906, reqdogetdaypaynumreward = 907,
    resdogetdaypaynumreward = 908, reqaddgeneralstarexp = 909, resaddgeneralstarexp = 910,
    // Card draws
    Reqdodraw_Pb = 913, Resdodraw_Pb = 914, Reqdodrawtargetreward_Pb = 915,
    // The draw numbers start at 911, listed last: 911 with 912, then 913 with 914 and 915 with
    // 916.
    Resdodrawtargetreward_Pb = 916, Reqgetdraw_Pb = 911, Resgetdraw_Pb = 912,
    // Activities and shops
    Reqgetuserback_Pb = 917, Resgetuserback_Pb = 918, Reqgetbackloginreward_Pb = 919,
    Resgetbackloginreward_Pb = 920, Reqbuybackprop_Pb = 921, Resbuybackprop_Pb = 922,
    Reqgetbackpayreward_Pb = 923, Resgetbackpayreward_Pb = 924,
    // General details and equipment
    Reqquenchingweapon_Pb = 925, Resquenchingweapon_Pb = 926, Reqwashweapon_Pb = 927,
    Reswashweapon_Pb = 928, Reqdowashweapon_Pb = 929, Resdowashweapon_Pb = 930,
    Reqconfirmwashweapon = 931, Resconfirmwashweapon = 932,
    // Guild
    ReqUwarEntryinfo = 933, ResUwarEntryinfo = 934, ResUwarWaitnext = 935, ReqUwarSignup = 936,
    // The answers 938, 939 and 940 have no request of the same name and follow another answer,
    // 937. With 935 on the line above, they are the cases in this group where counting back by one
    // does not lead to a request.
    ResUwarSignup = 937, ResUwarNotopen = 938, ResUwarPlay = 939, ResUwarShowmeminfo = 940,
    // ReqUwarGetunionmeminfo, 941, is followed by another request, 942, so its answer cannot be
    // the next number. Look up its resId in the table before listening for it.
    ReqUwarGetunionmeminfo = 941, ReqUwarStartwar = 942, ResUwarStartwar = 943,
    ReqUwarEndwar = 944, ResUwarEndwar = 945, ReqUwarGetteamrank = 946,
    ResUwarGetteamrank = 947, ReqUwarGetboxlist = 948, ResUwarGetboxlist = 949,
    ReqUwarOpenbox = 950, ResUwarOpenbox = 951, ReqUwarGetmaxlvrank = 952,
    ResUwarGetmaxlvrank = 953, ReqUwarGetatklog = 954, ResUwarGetatklog = 955,
    ReqUwarGetranklog = 956, ResUwarGetranklog = 957,
    // Activities and shops
    ReqGetvipinherit = 958, ResGetvipinherit = 959, ReqUsevipinherit = 960,
    ResUsevipinherit = 961, ReqGetvipinheritreward = 962, ResGetvipinheritreward = 963,
    // Star mansion and treasure hunt
    Reqstarserieseft = 964, Resstarserieseft = 965, Reqstarmansion = 966, Resstarmansion = 967,
    Reqactivatemansion = 968, Resactivatemansion = 969, Reqactivatenode = 970,
    Resactivatenode = 971, ReqgetUserStarBoss = 972, ResgetUserStarBoss = 973,
    Reqstarbosschangemem = 974, Resstarbosschangemem = 975, Reqgetstarsoul = 976,
    Resgetstarsoul = 977, Reqfastgetstarsoul = 978, Resfastgetstarsoul = 979,
    Reqbuystarhelp = 980, Resbuystarhelp = 981, Reqnextstarboss = 982, Resnextstarboss = 983,
    Reqgetuserstarsoul = 984, Resgetuserstarsoul = 985, Reqfastgetneed = 986,
    // The run of star requests and answers, 964 to 987, ends here. The next two numbers, 988 and
    // 989, belong to Requserotherpriority_Pb and its answer in the player group, and 990 to 993
    // have no name here.
    Resfastgetneed = 987,
    // Activities and shops
    Reqgetcarnival = 994, Resgetcarnival = 995, Reqdocarnival = 996, Resdocarnival = 997,
    // Player state and item bag
    Reqgetusercarnivalcoin = 1004, Resgetusercarnivalcoin = 1005, Reqgetuserforge = 998,
    // The forge begins with this pair, 998 and 999, and goes on in the next group with 1000 to
    // 1003. The pair listed before it, 1004 and 1005, has the highest numbers of the list.
    Resgetuserforge = 999,
    // General details and equipment
    Reqdoforge = 1000, Resdoforge = 1001, Reqresetforge = 1002, Resresetforge = 1003,
    // clang-format on
  };
};

}  // namespace ProtocolBuf
