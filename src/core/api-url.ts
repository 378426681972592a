/** Encodes whatever is put into an address, so that an id, a name or typed text can't change the request. */
const address = (start: string, parts: TemplateStringsArray, values: (string | number | boolean)[]): string =>
  start + String.raw({ raw: parts }, ...values.map(encodeURIComponent));

const api = (parts: TemplateStringsArray, ...values: (string | number | boolean)[]) =>
  address(ApiUrl.baseUrl, parts, values);
const site = (parts: TemplateStringsArray, ...values: (string | number | boolean)[]) =>
  address(`${ApiUrl.base}/`, parts, values);

/** Every address of the server, one function for each. A page (an account) is named by its user name. */
export const ApiUrl = {
  /** Scheme and host without a closing slash: the page's own origin, until the server names another. */
  base: globalThis.location?.origin ?? "http://localhost:8080",

  get baseUrl(): string {
    return `${ApiUrl.base}/api/v1/`;
  },

  // Sign-in, account state and events
  loginMobileNumber: () => api`auth`,
  loginFetchActivities: () => api`auth/login-fetch-activities`,
  registerNewUserWithForm: () => api`auth/register-with-form`,
  checkUsernameUrl: (userName: string) => api`auth/check-username/${userName}`,
  getSuggestion: () => api`auth/suggest`,
  logOut: () => api`auth/logout`,
  firebaseToken: () => api`auth/firebase_token`,
  userInteractionUrl: () => api`me/initial_state`,
  event: () => api`me/events`,
  userTrackingUrl: () => api`track-me`,
  get_app_metadata: () => api`fab/`,

  // Feeds, explore and post lists
  feed: () => api`me/feed`,
  forYou: () => api`me/foryou`,
  explore: (period: string) => api`explore/get_hottest_contents/${period}`,
  get_cultural_names: () => api`cultural/get_labels`,
  getRePost: (postId: string) => api`content_metadata/get_metadata/dynamic/reposts/${postId}`,
  getLike: (postId: string) => api`content_metadata/get_metadata/dynamic/likes/${postId}`,
  repost: (postId: string) => api`me/repost/${postId}`,

  // Posts and interactions
  newpost: () => api`me/new_post`,
  deletePost: () => api`me/delete_post`,
  changePrivacyPost: (postId: string) => api`me/post_change_privacy/to_private/${postId}`,
  changePublicPost: (postId: string) => api`me/post_change_privacy/to_public/${postId}`,
  getPostInsight: (postId: string) => api`content_metadata/get_insight/${postId}`,
  addLike: (pageId: string, postId: string) => api`me/like/${pageId}/${postId}`,
  removeLike: () => api`me/unlike`,
  addComment: () => api`me/comment`,
  deleteComment: () => api`me/uncomment`,
  addSavePostUrl: () => api`me/add_saved_post`,
  removeSavedPostUrl: () => api`me/remove_saved_post`,
  getSavePostUrl: () => api`me/get_saved_posts`,
  reportPostUrl: () => api`me/report_post`,
  getProductById: (productId: string) => api`products/${productId}`,
  getProductBySellerId: (pageId: string) => api`products/get-by-seller/${pageId}`,

  // Profile and page settings
  profile: (userName: string) => api`pages/get_latest_contents/${userName}`,
  profileEdit: () => api`me/update_page`,
  profileEditAvatar: () => api`me/update_page_profile`,
  deletePageProfile: () => api`me/delete_page_profile`,
  changePrivacyProfile: (userName: string) => api`me/change_privacy/to_private/${userName}`,
  changePublicProfile: (userName: string) => api`me/change_privacy/to_public/${userName}`,
  reportPageUrl: () => api`me/report_page`,
  blockPage: (pageId: string) => api`me/page_block/${pageId}`,
  unblockPage: (pageId: string) => api`me/page_unblock/${pageId}`,
  getBlockPages: () => api`me/block`,
  generateInviteCode: () => api`me/invite_token`,
  campaignCode: () => api`pages/campaign_code`,
  getArchiveStories: () => api`me/get_archived_stories`,

  // Follow graph and activity
  followPageUrl: (pageId: string) => api`me/follow/page/${pageId}`,
  unfollowPageUrl: () => api`me/unfollow/page`,
  /** The server reads a tag as it reads a form's value, with "+" for a blank. */
  followTagUrl: (tag: string) => api`me/follow/tag/${`#${tag}`}`.replaceAll("%20", "+"),
  unfollowTagUrl: () => api`me/unfollow/tag`,
  removeFollower: (pageId: string) => api`me/remove_follow/${pageId}`,
  getFollower: (userName: string) => api`pages/get_followers/${userName}`,
  getFollowing: (userName: string) => api`pages/get_followings/page/${userName}`,
  getFollowTag: (userName: string) => api`pages/get_followings/tag/${userName}`,
  getFollowRequest: (userName: string) => api`pages/get_follower_requests/${userName}`,
  acceptFollowRequest: (pageId: string) => api`me/accept_follow_request/page/${pageId}`,
  rejectFollowRequest: (pageId: string) => api`me/reject_follow_request/page/${pageId}`,
  removeFollowRequest: (pageId: string) => api`me/remove_follow_request/page/${pageId}`,
  getActivity: () => api`me/get_activities`,

  // Hashtags and music
  hashtag: (tag: string) => api`tags/get_latest_contents/${`#${tag}`}`,
  hashtagWeek: (tag: string) => api`tags/get_hottest_contents/week/${`#${tag}`}`,
  trending_hashtag: () => api`trending/get_trending_tags`,
  trending_music: () => api`trending/get_trending_musics`,
  new_music: () => api`trending/get_newest_musics`,
  getRecentMusic: (musicId: string) => api`musics/get_latest_contents/${musicId}`,
  getHottestMusicLastWeek: (musicId: string) => api`musics/get_hottest_contents/week/${musicId}`,
  getSaveMusic: () => api`me/get_saved_musics`,
  addSaveMusic: () => api`me/add_saved_music`,
  removeSaveMusic: () => api`me/remove_saved_music`,

  // Search
  searchPostsUrl: () => api`search/posts/get_posts_by_title/exact`,
  searchPostsSuggestUrl: (text: string) => api`search/posts/suggest/${text}`,
  searchUserUrl: (text: string) => api`search/pages/get_pages_by_username/match/${text}`,
  searchPageSuggestUrl: (text: string) => api`search/pages/suggest/${text}`,
  searchHashtagUrl: (text: string) => api`search/tags/match/${text}`,
  searchHashtagSuggestUrl: (text: string) => api`search/tags/suggest/${text}`,
  searchMusicUrl: (text: string) => api`search/posts/get_posts_by_music/${text}`,
  searchMusicSuggestUrl: (text: string) => api`search/musics/suggest/${text}`,
  searchMusicByFile: () => api`musics/detect`,
  searchImageByFile: () => api`images/by-image`,

  // Creation resources
  colorFilterUrl: () => api`filters/`,
  atFiltersUrl: () => site`filters/categories/`,
  templateUrl: () => site`filters/templates/`,
  postStickersUrl: () => site`sticker_assets_post/`,
  storyStickersUrl: () => site`sticker_assets_story/`,
  dubSmashHottestSoundUrl: () => api`musics/get_hottest_musics`,
  searchSoundUrl: (text: string) => api`musics/suggest-by-name/${text}`,

  // Stories
  newStory: () => api`me/new_story`,
  deleteStory: () => api`me/delete_story`,
  getActivityStories: () => api`story/get_wall_active_stories`,
  getStory: (storyId: string) => api`story/get_story/${storyId}`,
  seenStory: (storyId: string) => api`story/seen_story/${storyId}`,
  getStorySeenState: (storyId: string) => api`story/get_story_state/${storyId}`,

  // Direct chat and contacts
  getDirectChats: () => api`me/direct-chat`,
  getUserDirectChat: () => api`me/direct-chat/can-chat`,
  eventChat: (isRealTime: boolean) => api`me/direct-chat/events?isRealTime=${isRealTime}`,
  deleteChat: (pageId: string) => api`me/direct-chat/${pageId}/msg`,
  sendMedia: (pageId: string) => api`me/direct-chat/${pageId}/mmsg`,
  updateLastSeen: (pageId: string) => api`me/direct-chat/${pageId}/seen`,
  clear_history: (pageId: string) => api`me/direct-chat/${pageId}/history`,
  delete_direct_chat: (pageId: string) => api`me/direct-chat/${pageId}/dc`,
  sendContact: () => api`me/contacts`,
  mutual_contacts: () => api`me/mutual_contacts`,
  searchUserChat: (text: string) => api`search/pages/search-real/${text}`,
  searchUserSuggestChat: (text: string) => api`search/pages/suggest-real/${text}`,

  // Score and leader board
  getScore: () => api`score/user_rewards`,
  getWheel: () => api`score/wheel`,
  turnWheel: () => api`score/turn_wheel`,
  getUserReward: () => api`score/top_user_rewards`,
  getUserRewardTotal: () => api`score/top_user_rewards?sortBy=TOTAL`,

  // Single posts and post lists
  getMetadata: (postId: string) => api`content_metadata/get_metadata/${postId}`,
  profileHottest: (userName: string) => api`pages/get_hottest_contents/${userName}`,
  hashtagDay: (tag: string) => api`tags/get_hottest_contents/day/${`#${tag}`}`,
  culturalRecent: (accent: string) => api`cultural/get_latest_contents/${`accent:${accent}`}`,
  culturalHottest: (accent: string) => api`cultural/get_hottest_contents/${`accent:${accent}`}`,
  routing: () => api`routing`,
};

/** Cuts the template part ("{?pageSize,nextToken}") that the server leaves at the end of a link. */
export function urlRepair(link: string): string;
export function urlRepair(link: string | null | undefined): string | null;
export function urlRepair(link: string | null | undefined): string | null {
  return link?.split("{")[0] ?? null;
}

const pageSize = 18;

/** The address of a list page with the page size set. Some links of the server begin behind the API's address. */
export function paginationCount(link: string): string {
  const url = new URL(link, ApiUrl.baseUrl);
  url.searchParams.delete("pageSize");
  url.searchParams.append("pageSize", String(pageSize));
  return url.href;
}
