// The messages of the country-war server; its numbers are a space of their own.
#pragma once

namespace PBCountry {

/// Message numbers by name; they pass as plain integers.
struct StateWarProtocolDef {
  // Unscoped with int beneath, so a name goes where an int id is expected, such as
  // ProtocolInfoList::Find, without a cast. Give a new name its number in full: the list is not
  // sorted, and one left out would be the previous plus one. After ResgetUserlog = 58 that is 59,
  // which Reserror_Pb has, and the compiler accepts such duplicates.
  enum Id : int {
    // clang-format off
    Reqgetchatconfig = 1, Resgetchatconfig = 2, Reqgetuserinfo = 3, Resgetuserinfo = 4,
    Reqgetcitylist = 5, Resgetcitylist = 6, Reqgetcityuser_Pb = 7, Resgetcityuser_Pb = 8,
    Reqgetdfdcorps_Pb = 9, Resgetdfdcorps_Pb = 10, Reqmovetocity_Pb = 11, Resmovetocity_Pb = 12,
    Reqstartwar_Pb = 13, Resstartwar_Pb = 14, Reqendwar_Pb = 15, Resendwar_Pb = 16,
    Reqgetpost = 19, Resgetpost = 20, Reqgetuseraction = 23, Resgetuseraction = 24,
    Reqgetusermove = 25, Resgetusermove = 26, Reqdobuyaction = 53, Resdobuyaction = 54,
    Reqdobuymove = 55, Resdobuymove = 56, ReqgetCountryLog = 17, ResgetCountryLog = 18,
    ReqgetUserLog = 57, ResgetUserlog = 58, ReqgetMedalRank = 27, ResgetMedalRank = 28,
    Reqgeterrandinfo = 35, Resgeterrandinfo = 36, Reqgeterrandreward = 37,
    Resgeterrandreward = 38, Reqgetcountryinfo = 29, Resgetcountryinfo = 30,
    Reqdogetdayreward = 31, Resdogetdayreward = 32, Reqgetrankreward = 33,
    Resgetrankreward = 34, ReqstopPage = 45, ResstopPage = 46, Reqgetusermain_Pb = 47,
    Resgetusermain_Pb = 48, Reqgetuserprops_Pb = 39, Resgetuserprops_Pb = 40, Requseprop = 41,
    // Reserror_Pb and Resreport_Pb have no request beside them.
    Resuseprop = 42, Reqresetprop = 43, Resresetprop = 44, Reserror_Pb = 59, Resreport_Pb = 60,
    // In each pair the answer is the request plus one, but odd and even do not tell them apart: 51
    // is a request, and so is 64.
    Requpusercorps = 51, Resupusercorps = 52, Reqisfirstadd = 64, Resisfirstadd = 65,
    Reqgetpersonalrank = 66, Resgetpersonalrank = 67, Reqgetbattlecityuser_Pb = 68,
    Resgetbattlecityuser_Pb = 69, Reqgetbattlelog_Pb = 70, Resgetbattlelog_Pb = 71,
    Reqgetbattlerank_Pb = 72, Resgetbattlerank_Pb = 73, ReqgetbattleStartWar = 74,
    ResgetbattleStartWar = 75, Reqbattleendwar_Pb = 76, Resbattleendwar_Pb = 77,
    Reqgetchatinfo_Pb = 80, Resgetchatinfo_Pb = 81,
    // clang-format on
  };
};

}  // namespace PBCountry
