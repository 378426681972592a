import { HomeFeedScreen } from "~/features/feed/home-feed-screen";
import type { ScreenTable } from "~/ui/navigation/screens";

/** Where the screens are. `ui/navigation/screens.tsx` tells what each is given, and `go` opens one. */
export const screens: ScreenTable = {
  feed: { load: () => HomeFeedScreen },
  explore: { load: async () => (await import("~/features/explore/explore-screen")).ExploreScreen },
  chat: { load: async () => (await import("~/features/chat/list/chat-list-screen")).ChatListScreen },
  posts: { load: async () => (await import("~/features/feed/posts-screen")).PostsScreen },
  post: { load: async () => (await import("~/features/feed/post-screen")).PostScreen },
  comments: { load: async () => (await import("~/features/comments/comments-screen")).CommentsScreen },
  likers: { load: async () => (await import("~/features/feed/likers")).Likers },
  reposters: { load: async () => (await import("~/features/feed/reposters")).Reposters },
  insights: {
    load: async () => (await import("~/features/post/insights/post-insights")).PostInsights,
    overTabs: true,
  },
  product: {
    load: async () => (await import("~/features/post/products/product-screen")).ProductScreen,
    overTabs: true,
  },
  profile: { load: async () => (await import("~/features/profile/profile-screen")).ProfileScreen },
  hashtag: { load: async () => (await import("~/features/hashtags/hashtag-screen")).HashtagScreen },
  sound: { load: async () => (await import("~/features/sounds/sound-screen")).SoundScreen },
  follows: { load: async () => (await import("~/features/profile/follows-screen")).FollowsScreen },
  editProfile: {
    load: async () => (await import("~/features/edit-profile/edit-profile-screen")).EditProfileScreen,
    forMembers: true,
    overTabs: true,
    forWork: true,
  },
  stories: {
    load: async () => (await import("~/features/stories/stories-screen")).StoriesScreen,
    forMembers: true,
    overTabs: true,
    isQuick: true,
  },
  conversation: {
    load: async () => (await import("~/features/chat/conversation/conversation-screen")).ConversationScreen,
    forMembers: true,
    overTabs: true,
    forWork: true,
  },
  newChat: {
    load: async () => (await import("~/features/chat/list/new-chat-screen")).NewChatScreen,
    forMembers: true,
  },
  findPeople: {
    load: async () => (await import("~/features/chat/list/find-people-screen")).FindPeopleScreen,
    forMembers: true,
  },
  followRequests: {
    load: async () => (await import("~/features/activity/follow-requests-screen")).FollowRequestsScreen,
    forMembers: true,
  },
  savedPosts: {
    load: async () => (await import("~/features/saved-posts/saved-posts-screen")).SavedPostsScreen,
    forMembers: true,
  },
  savedMusic: {
    load: async () => (await import("~/features/saved-music/saved-music-screen")).SavedMusicScreen,
    forMembers: true,
  },
  contacts: {
    load: async () => (await import("~/features/contacts/contacts-screen")).ContactsScreen,
    forMembers: true,
  },
  activity: {
    load: async () => (await import("~/features/activity/activity-screen")).ActivityScreen,
    forMembers: true,
  },
  settings: { load: async () => (await import("~/features/settings/settings-screen")).SettingsScreen },
  accountSettings: {
    load: async () => (await import("~/features/settings/account-settings")).AccountSettings,
  },
  privacySettings: {
    load: async () => (await import("~/features/settings/privacy-settings")).PrivacySettings,
  },
  language: { load: async () => (await import("~/features/settings/language-setting")).LanguageSetting },
  theme: { load: async () => (await import("~/features/settings/theme-setting")).ThemeSetting },
  mediaQuality: {
    load: async () => (await import("~/features/settings/media-quality-setting")).MediaQualitySetting,
  },
  pushSettings: { load: async () => (await import("~/features/settings/push-settings")).PushSettings },
  privateAccount: {
    load: async () => (await import("~/features/settings/private-account")).PrivateAccount,
    forMembers: true,
  },
  blockedUsers: {
    load: async () => (await import("~/features/settings/blocked-users")).BlockedUsers,
    forMembers: true,
  },
  storyArchive: {
    load: async () => (await import("~/features/settings/story-archive")).StoryArchive,
    forMembers: true,
  },
  privacyPolicy: {
    load: async () => (await import("~/features/settings/privacy-policy/privacy-policy")).PrivacyPolicy,
    overTabs: true,
  },
  create: {
    load: async () => (await import("~/features/create/create-screen")).CreateScreen,
    overTabs: true,
    forWork: true,
  },
  duet: {
    load: async () => (await import("~/features/create/duet/duet-screen")).DuetScreen,
    overTabs: true,
    forWork: true,
  },
  trendingMusic: {
    load: async () => (await import("~/features/sounds/sound-list-screen")).TrendingMusicScreen,
  },
  newestMusic: { load: async () => (await import("~/features/sounds/sound-list-screen")).NewestMusicScreen },
  trendingHashtags: {
    load: async () => (await import("~/features/hashtags/trending-hashtags-screen")).TrendingHashtagsScreen,
  },
  score: {
    load: async () => (await import("~/features/score/score-screen")).ScoreScreen,
    forMembers: true,
  },
  searchByMedia: {
    load: async () => (await import("~/features/search/media-search-screen")).MediaSearchScreen,
  },
  cultures: {
    load: async () => (await import("~/features/explore/cultures-screen")).CulturesScreen,
    overTabs: true,
  },
  leaderboard: {
    load: async () => (await import("~/features/leaderboard/leaderboard-screen")).LeaderboardScreen,
  },
  search: { load: async () => (await import("~/features/search/search-screen")).SearchScreen },
};
