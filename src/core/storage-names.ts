/** The readable names behind the keys and box names of the local store; only their digests are ever stored. */
export const storageNames = {
  // Accounts and session
  dbKeyListAccounts: "AccountsList",
  dbNameApplication: "dbNameApplication",
  token: "Token",
  cookie: "Cookie",
  tokenFirebase: "FirebaseToken",
  dbKeyIpHash: "dbKeyIpHash",
  accountCategory: "AccountCategory",
  profilePicture: "ProfilePicture",
  dBKeysIsPublicProfile: "IsPublicMyProfile",
  dBKeysNewUser: "dBKeysNewUser",
  inviteCode: "InviteCode",
  myInviteCode: "MyInviteCode",
  registeredInviteCode: "SetInviteCode",

  // Interaction sets and lists of the user
  dBKeysLikedPost: "LikedPost",
  dBKeysSavedPage: "SavedPageList",
  dBKeysSavedMusic: "SavedMusicList",
  dBKeySavedMusic: "dBKeySavedMusic",
  dBKeysTagsFollowed: "TagsFollowed",
  dBKeysFollowingPage: "FollowingPageList",
  dBKeysFollowingRequest: "FollowingRequestList",
  dBKeysReportedPost: "ReportedPostList",
  dBKeysUserSuggestionList: "dBKeysUserSuggestionList",
  dBKeysPostIdExcludeList: "PostIdExcludeList",

  // Cached replies
  dBKeysPostJsonListFeed: "PostJsonListFeed",
  dBKeysPostJsonListExplore: "PostJsonListExplore",
  dBKeysPostJsonListForYou: "PostJsonListForyou",
  dBKeysPostJsonListProfileRecent: "PostJsonListProfileRecent",
  dBKeysPostInsightList: "dBKeysPostInsightList",
  dBKeysAppMetadata: "AppMetadata",
  dBKeysCulturalLabels: "CulturalLabels ",

  // Direct chat and server events
  dbKeyDirectChat: "DirectChat",
  dbKeyPageDirectChat: "pageDirectChat",
  dbKeyOffsetChat: "OffsetChat",
  dbKeyTimestampChat: "TimeStampChat",
  dbKeyOffsetEvent: "OffsetEvent",
  dbKeyTimestampEvent: "TimeStampEvent",
  dbKeyContentUrl: "ContentUrl",
  dBKeysContactDataTimeStamp: "dBKeysContactDataTimeStamp",

  // Creation resources
  dBKeysPostStickersData: "dBKeysPostStickersData",
  dBKeysPostStickersTimestamp: "dBKeysPostStickersTimestamp",
  dBKeysStoryStickersData: "dBKeysStoryStickersData",
  dBKeysStoryStickersTimestamp: "dBKeysStoryStickersTimestamp",
  dBKeysTemplatesData: "dBKeysTemplatesData",
  dBKeysTemplateTimestamp: "dBKeysTemplateTimestamp",
  dBKeysFilterData: "dBKeysFilterData",
  dBKeysArFilterData: "dBKeysArFilterData",
  dBKeysFiltersMoreLink: "dBKeysFiltersMoreLink",
  dBKeysPublishAgreement: "dBKeysPublishAgreement",
  dBKeysStoryPublishAgreement: "dBKeysStoryPublishAgreement",

  // Score and wheel
  dBKeysScore: "dBKeysScore",
  dBKeysWheelData: "dBKeysWheelData",
  dBKeysWheelDataTimeStamp: "dBKeysWheelDataTime",
  dBKeysDurationTimestamp: "dBKeysDurationTimestamp",
  dBKeysRewardList: "dBKeysRewardList",
  dBKeysWeekRewardList: "dBKeysWeekRewardList",

  // Search history
  dBKeysSearchPostHistory: "SearchPostHistory",
  dBKeysSearchUserHistory: "SearchUserHistory",
  dBKeysSearchHashtagHistory: "SearchHashtagHistory",
  dBKeysSearchMusicHistory: "SearchMusicHistory",

  // Settings, tracking and update check
  dBKeysTheme: "dBKeysTheme",
  slideShow: "SlideShow",
  dBKeysRecentEmojis: "dBKeysRecentEmojis",
  skinTone: "skinTone",
  dBKeyTrackingList: "TrackingItemList",
  dBKeyTrackingSendingIndex: "dBKeyTrackingSendingIndex",
  dbKeyCheckUpdateBuildNumber: "dbKeyCheckUpdateBuildNumber",
  dbKeyCheckUpdateTimestamp: "dbKeyCheckUpdateTimestamp",

  // Push-message counters and switches
  allowNotificationLike: "allowNotificationLike",
  allowNotificationComment: "allowNotificationComment",
  allowNotificationFollow: "allowNotificationFollow",
  allowNotificationLikeAppOpen: "allowNotificationLikeAppOpen",
  allowNotificationCommentAppOpen: "allowNotificationCommentAppOpen",
  allowNotificationFollowAppOpen: "allowNotificationFollowAppOpen",
  notificationCounter: "notificationCounter",
  notificationDetail: "notificationDetail",
  notificationName: "notificationName",
  pushNotificationCounter: "PushNotificationCounter",
  pushOffered: "pushOffered",

  drafts: "drafts",

  // Acts whose answer never came
  unsettledActs: "unsettledActs",
  openWheelTurn: "openWheelTurn",

  // First-use hint flags
  dbKeyMuteHelper: "MuteHelper",
  dbKeyMediaQualityHelper: "MediaQualityHelper",
  dbKeyEditTabVideoHelper: "EditTabVideoHelper",
  dbKeyEditTabImageHelper: "EditTabImageHelper",
  dbKeyDubsmashMusicHelper: "DubsmashMusicHelper",
  dbKeyGalleryHelper: "GalleryHelper",
  dbKeyScoreHelper: "ScoreHelper",
  dbKeyArFilterHelper: "ArFilterHelper",
  dbKeyStoryHelper: "StoryHelper",
  dbKeySyncHelper: "SyncHelper",
  dbKeyLeaderBoardHelper: "LeaderBoardHelper",

  // Box names
  primaryDBApplication: "primaryDBApplication",
  dbName: "KorvaneApplicationDB",
} as const;
