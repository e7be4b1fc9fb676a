/*
 * Answers one question: does a method and path belong to the routes that the app may ask for? It
 * handles no request itself. `findHandler` in handlers.ts comes here after neither a feature's
 * route nor a page has matched, and picks 501 for a known route and 404 for an unknown one. The
 * table is plain text, turned into matchers once while the module loads. A route may stay in it
 * after a feature has begun to answer it, because the feature's route is found first.
 */
import { bare, matcher } from './paths';
import type { Method } from './types';

/** Every route that the app may ask for, by what lies before it. One that nobody has built yet answers 501. */
const known: Record<string, string> = {
  'fenwix/v1/': `
    :id/link-preview get
    :id/upload delete
    activity get post
    activity/:id get patch delete
    activity/:id/close-comments post
    activity/:id/comment get post
    activity/:id/comment/:id patch
    activity/:id/favorite post
    activity/:id/notification post
    activity/:id/pin post
    activity/details get
    activity/featured-image/upload post
    activity/featured-image/upload/:id delete
    bookmark-types get
    bookmark-types/:id get
    bookmarks post delete
    bookmarks/:id get delete
    bookmarks/batch post
    document get post
    document/:id patch delete
    document/details get
    document/folder post
    document/folder/:id get patch delete
    document/folder/tree get
    document/upload post
    forums get
    forums/:id get
    forums/subscribe/:id post
    friends get post delete
    friends/:id put delete
    fx-topics get post
    fx-topics/:id patch delete
    fx-topics/order patch
    groups get post
    groups/:id get post delete
    groups/:id/avatar get post delete
    groups/:id/cover get post delete
    groups/:id/detail get
    groups/:id/members get post
    groups/:id/members/:id post delete
    groups/:id/settings get post
    groups/details get
    groups/invites get
    groups/invites/:id put delete
    groups/invites/multiple post
    groups/membership-requests get post
    groups/membership-requests/:id put delete
    groups/types get
    invites get post
    invites/:id delete
    invites/profile-type get
    media get post delete
    media/:id patch
    media/albums get post
    media/albums/:id get patch delete
    media/details get
    media/move post
    media/upload post
    members get
    members/:id get delete
    members/:id/avatar get post delete
    members/:id/cover post delete
    members/:id/detail get
    members/action/:id post
    members/details get
    members/me/permissions get
    members/presence post
    mention get
    messages get post
    messages/:id get delete
    messages/action/:id post
    messages/group post
    messages/search-recipients get
    messages/search-thread get
    moderation get post
    moderation/:id delete
    moderation/report get post
    poll post
    poll/:id post delete
    poll/:id/options post
    poll/:id/options/:id delete
    poll/:id/options/:id/vote get post
    poll/:id/options/:id/vote/:id delete
    pusher/data get
    reply get post
    reply/:id patch
    reply/action/:id post
    reply/move/:id post
    subscription-types get
    subscriptions get post
    subscriptions/:id delete
    topics get post
    topics/:id get patch
    topics/action/:id post
    topics/dropdown/:id get
    topics/merge/:id post
    topics/split/:id post
    user-reactions get
    video get post delete
    video/:id get patch
    video/:id/poster get post delete
    video/details get
    video/upload post
    xprofile/groups get
    xprofile/repeater/:id post delete
    xprofile/repeater/order/:id post
    xprofile/search get
    xprofile/types get
    xprofile/update post
  `,
  'fenwix-app/learndash/v1/': `
    assignments/:id get
    assignments/:id/:id delete
    assignments/:id/comments/:id get post
    assignments/:id/comments/:id/:id delete
    assignments/:id/upload post
    certificates get
    course-categories get
    courses get
    courses/:id get
    courses/:id/details get
    courses/:id/enroll post
    courses/:id/members get
    lessons get
    lessons/:id get
    lessons/:id/:id post
    quiz/:id get
    quiz/:id/check post
    quiz/:id/cookies post
    quiz/:id/leaderboard get post
    quiz/:id/save post
    quiz/:id/start post
    quiz/:id/upload post
    quiz/user_quizdata get
    topics get
    topics/:id get
    topics/:id/:id post
  `,
  'fenwix-app/tutor/v1/': `
    assignments/:id get
    assignments/:id/delete-attachment/:id post
    assignments/:id/start post
    assignments/:id/submit/:id post
    attempt/:id/result get
    courses get
    courses/:id get
    courses/:id/complete post
    courses/:id/content get
    courses/:id/enroll post
    courses/:id/gradebook get
    courses/:id/questions get post
    courses/:id/questions/:id/answers get post
    courses/:id/reset post
    courses/:id/resources get
    lessons/:id get
    lessons/:id/comments get post
    lessons/:id/complete post
    notifications get
    notifications/:id/read post
    notifications/mark-all-read post
    notifications/mark-all-unread post
    quiz/:id get
    quiz/:id/complete post
    quiz/:id/start post
    settings get
  `,
  'fenwix-app/': `
    :id/v1/achievements get
    :id/v1/points get
    :id/v1/ranks get
    auth/v1/forgot post
    auth/v1/jwt/switch post
    auth/v1/reset-password post
    auth/v2/app-device post
    auth/v2/app-device/:id post
    auth/v2/delete-app-device post
    auth/v2/jwt/access-token post
    auth/v2/jwt/login post
    auth/v2/jwt/logout post
    auth/v2/verify post
    core/v1/app_details get
    core/v1/bulk-url-details post
    core/v1/delete-account post
    core/v1/device_token post
    core/v1/feedback post
    core/v1/menu/:id get
    core/v1/network/sites get
    core/v1/notification/settings get post
    core/v1/profile/details get
    core/v1/settings/:id get
    core/v1/vimeo-fetch/video/:id get
    fxplatform/v1/media/photos post
    iap/v1/order get post
    iap/v1/products get
    iap/v1/products/:id/:id get
    iap/v1/refresh_order post
    iap/v2/order post
    v1/account-settings get
    v1/account-settings/:id get post
    v1/batch post
    v1/meta/last-changed/course get
    v1/network/sites get
    v1/notifications get
    v1/notifications/:id get post delete
    v1/notifications/bulk/read patch
    v1/signup post
    v1/signup/form get
    v1/signup/verify post
  `,
  'wp/v2/': `
    app_pages/:id get
    categories get
    comments get post
    comments/:id delete
    course-category get
    course-tag get
    mpcs-course-categories get
    pages get
    posts get
    posts/:id get
    posts/:id/related-posts get
    posts/archive get
    users get
    users/:id get post
  `,
  'mp/v1/': `
    assignments get
    assignments/:id get
    assignments/:id/complete post
    assignments/:id/start post
    assignments/:id/submissions/:id delete
    courses get
    courses/:id get
    courses/:id/complete post
    courses/:id/sections get
    courses/:id/start post
    courses/authors get
    courses/settings get
    lessons/:id get
    lessons/:id/complete post
    lessons/:id/start post
    quizzes get
    quizzes/:id get
    quizzes/:id/complete post
    quizzes/:id/start post
  `,
  '': `
    fx-social-login/v1/:id/get_user post
    tutor/v1/course-announcement/:id get
    tutor/v1/course-rating/:id get
    tutor/v1/reviews/:id post
  `,
};

/**
 * Flattens the blocks into one list of rows. The trim takes off the line breaks at both ends of a
 * block, which would otherwise yield rows with an empty path and no methods. Unlike the routes in
 * features.ts, these rows need no sorting: the question is whether some row fits, not which one,
 * so lines and blocks can stand in any order. The block with the empty key holds routes that share
 * no beginning with one another, or too few to need a block, and its lines carry the full path.
 */
const routes = Object.entries(known).flatMap(([base, lines]) =>
  lines
    .trim()
    .split('\n')
    .map(line => {
      // Splits at single spaces: "groups/:id get post delete" gives the path "groups/:id" and
      // three methods. Methods must be written in lower case, because they are compared letter by
      // letter with the lower-case method that `findHandler` passes in. A line without a method
      // would make its path known for none.
      const [path = '', ...methods] = line.trim().split(' ');
      // Key and path are joined with nothing between them, so a key that is not empty has to end
      // in a slash: "wp/v2/" and "users/:id" give "wp/v2/users/:id". The patterns leave out
      // "/wp-json", which `findHandler` strips from the path before it asks.
      return { methods, match: matcher(base + path) };
    }),
);

/**
 * Method and path must fit the same row. "wp/v2/categories" is listed with get alone, so a GET
 * that no feature answers leads to 501, while a POST to it is unknown and leads to 404. Plugin
 * routes switched off by the preset "bare" are not looked up here at all, since `findHandler`
 * checks that first.
 */
export const isKnown = (method: Method, path: string): boolean =>
  routes.some(route => route.methods.includes(method) && route.match(bare(path)));
