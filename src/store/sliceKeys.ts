import type { SliceKey } from './state';

interface Slice {
  /** Written to the phone for the next start of the app: always, or in builds with this. */
  kept?: 'always' | 'platform' | 'learnDash' | 'tutor' | 'memberPress';
  /**
   * A full phone has room laid aside for it, and caches give way: without it the next start would be for another person or
   * site, or unlocked. 'always': for each change; 'overAnother': while the phone still has another person's.
   */
  vital?: 'always' | 'overAnother';
  /** Holds by id every record that the app knows of a kind, soon thousands: on a full phone they give way. */
  isCache?: boolean;
  /**
   * Stays when lists and records begin anew because a screen can't be drawn from them. 'always': what the app can't load
   * again by itself, or is in the middle of; 'untilStart': what a start loads.
   */
  stays?: 'always' | 'untilStart';
  /**
   * Of the site, the phone or the moderator's own session: it outlasts a change of the person in whose name the app acts.
   * Every other slice is of one person, and begins anew.
   */
  isShared?: boolean;
}
type Slices = { readonly [K in SliceKey]?: Slice };

/** Every slice of the state, in the order in which its reducers run. Custom code wraps reducers by these names. */
export const slices = {
  core: {
    mplms: { kept: 'memberPress' },
    config: { kept: 'always', stays: 'always', isShared: true },
    accountSettings: { stays: 'untilStart' },
    auth: { kept: 'always', vital: 'always', stays: 'always', isShared: true },
    user: { kept: 'always', vital: 'overAnother', stays: 'always', isShared: true },
    notifications: { stays: 'always' },
    signup: { stays: 'always' },
    forgot: { stays: 'always' },
    resetPassword: { stays: 'always' },
    menuSettings: { kept: 'always', stays: 'untilStart', isShared: true },
    fonts: { stays: 'untilStart', isShared: true },
    privacySettings: {},
    sites: { kept: 'always', vital: 'always', stays: 'always', isShared: true },
    settings: { kept: 'always', stays: 'untilStart', isShared: true },
    firebase: { kept: 'always', stays: 'always', isShared: true },
    trackPlayer: { stays: 'always', isShared: true },
    blockLoadableDataCache: { kept: 'always' },
    blockLoadableDataError: {},
    blockLoadableDataLoading: {},
    notificationsCache: { kept: 'always', isCache: true },
    featureStatuses: { stays: 'always', isShared: true },
    urls: { kept: 'always' },
    survey: {},
    network: { stays: 'always', isShared: true },
    cardModal: { stays: 'always', isShared: true },
    localAuthentication: { kept: 'always', vital: 'always', stays: 'always', isShared: true },
    blog: { kept: 'always' },
    blogCategories: {},
    blogSingleComments: {},
    blogSingleCommentsCache: {},
    blogSingleRelatedPosts: {},
    appFeedback: {},
    permissions: { kept: 'platform', stays: 'untilStart', isShared: true },
    logging: { stays: 'always', isShared: true },
    media: {},
    featuredImage: {},
    inAppPurchases: { kept: 'always', stays: 'always', isShared: true }, // paid for, and not yet heard of by the site
    appInitialisation: { stays: 'untilStart', isShared: true },
    notificationSubscriptions: {},
    profileBlog: {},
    blogCache: { kept: 'always', isCache: true },
    bookmarks: { kept: 'always' },
    maintenanceMode: { stays: 'always', isShared: true },
    blockData: { kept: 'always' },
    documents: {},
    documentsCache: {},
    usersCache: { kept: 'always', isCache: true },
    signupFields: { stays: 'untilStart', isShared: true },
  },
  platform: {
    forums: { kept: 'platform' },
    blockUser: {},
    reportUser: {},
    topics: {},
    singleTopic: {},
    singleForum: {},
    merge: {},
    split: {},
    move: {},
    topicDropdown: {},
    videos: {},
    files: {},
    preview: {},
    userProfile: {},
    singleGroup: {},
    messages: { kept: 'platform' },
    messagesCache: { kept: 'platform', isCache: true },
    thread: { stays: 'always' },
    members: { kept: 'platform' },
    profileFriends: {},
    profileDocuments: {},
    profileActivities: {},
    scheduleActivities: {},
    profileGroups: {},
    activities: { kept: 'platform' },
    groupMembers: {},
    groupDocuments: {},
    groupActivities: {},
    reportContentCategories: {},
    reportContentRequest: {},
    topicCache: { kept: 'platform', isCache: true },
    forumsCache: { kept: 'platform', isCache: true },
    groupsCache: { kept: 'platform', isCache: true },
    xProfile: {},
    profileDetails: {},
    groupRequests: {},
    groupInvites: {},
    groupMessages: {},
    profileTopics: {},
    profileReplies: {},
    globalPhotos: { kept: 'platform' },
    globalVideos: {},
    profilePhotos: {},
    profileVideos: {},
    groupPhotos: {},
    groupVideos: {},
    groupAlbums: {},
    mediaCache: {},
    profileAlbums: {},
    albumsCache: {},
    repliesCache: {},
    subgroups: {},
    tagTopics: {},
    gifs: {},
    groupTabs: {},
    profileTabs: {},
    emailInvites: { kept: 'platform' },
    singleAlbumPhotos: {},
    albums: {},
    hostedPhotos: {},
    hostedVideos: {},
    groupSettings: {},
    groups: {},
    socialGroups: { kept: 'platform' },
    friendRequests: {},
    activitiesCache: { kept: 'platform', isCache: true },
    activityTopics: { kept: 'platform' },
    photos: {},
    videoApi: {},
    liveMessages: { stays: 'always' },
    userPresence: { stays: 'always' },
    pusherSettings: { stays: 'always' },
    userReactions: {},
    mediaDownload: {},
    polls: { kept: 'platform' },
    pollsVotes: {},
    groupTopics: {},
  },
  learnDash: {
    courses: {},
    singleLearnTopic: { kept: 'learnDash' },
    coursesByCategory: {},
    singleCourse: { kept: 'learnDash' },
    singleLesson: { kept: 'learnDash' },
    singleQuiz: {},
    singleQuizQuestions: {},
    coursesCache: { kept: 'learnDash', isCache: true },
    courseCategories: {},
    profileCourses: {},
    groupCourses: {},
    assignments: {},
    courseComments: {},
    courseSingleComments: {},
    courseSingleCommentsCache: {},
  },
  tutor: {
    tutorLMS: { kept: 'tutor' },
  },
} satisfies Record<string, Slices>;

/** Whatever builds have them. */
export const allSlices: Required<Slices> = {
  ...slices.core,
  ...slices.platform,
  ...slices.learnDash,
  ...slices.tutor,
};

/** Those whose rows say so. */
export const slicesThat = (isMeant: (slice: Slice) => boolean | undefined): readonly string[] =>
  Object.entries(allSlices)
    .filter(([, slice]) => isMeant(slice))
    .map(([name]) => name);
