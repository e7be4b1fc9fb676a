/*
 * Joins the separate parts of the app by calling the register function of each, once per call of
 * registerFeatures. Importing the modules isn't enough: their reducers, requests and screens are
 * there only after this call, so it has to come before a store is created. A fixed list runs in
 * every build, and the course and membership parts follow according to the build's feature flags.
 * A new part needs both its import and its place in the list or behind a flag.
 */
import { FeatureManager } from '@/config/features';
import { register as registerContent } from '@/content/register';
import { register as registerActivity } from '@/features/activity/register';
import { register as registerAuth } from '@/features/auth/register';
import { register as registerBlog } from '@/features/blog/register';
import { register as registerPostComposer } from '@/features/composer/register';
import { register as registerDocuments } from '@/features/documents/register';
import { register as registerForums } from '@/features/forums/register';
import { register as registerGroups } from '@/features/groups/register';
import { register as registerGroupScreen } from '@/features/groups/single/register';
import { register as registerDownloads } from '@/features/learndash/downloads/register';
import { register as registerLearnDash } from '@/features/learndash/register';
import { register as registerMedia } from '@/features/media/register';
import { register as registerMemberPress } from '@/features/memberpress/register';
import { register as registerMembers } from '@/features/members/register';
import { register as registerLive } from '@/features/messages/live/register';
import { pusherDataRequest } from '@/features/messages/live/startRequest';
import { register as registerMessages } from '@/features/messages/register';
import { register as registerModeration } from '@/features/moderation/register';
import { register as registerNotifications } from '@/features/notifications/register';
import { register as registerPages } from '@/features/pages/register';
import { register as registerPolls } from '@/features/polls/register';
import { register as registerPurchases } from '@/features/purchases/register';
import { register as registerReports } from '@/features/reports/register';
import { register as registerSettings } from '@/features/settings/register';
import { register as registerSurveys } from '@/features/surveys/register';
import { register as registerTutor } from '@/features/tutor/register';
import { register as registerNavigation } from '@/frame/register';
import { register as registerComposer } from '@/kits/composer/register';
import { register as registerReactions } from '@/kits/posts/reactions/register';
import { register as registerLinks } from '@/navigation/links/register';
import { registerReducers } from '@/store/reducerMap';
import { register as registerSite } from '@/store/site/register';
import { register as registerInputs } from '@/ui/inputs/register';
import { cardModal } from '@/ui/modals/cardModalSlice';

import { register as registerDeveloper } from './developer/register';
import { registerGates } from './gates/register';
import { register as registerSites } from './sites/register';
import { addStartRequest } from './start/batch';
import { register as registerStart } from './start/register';

/** Every part of the app that brings state, side effects or screens of its own; before the first store. */
export function registerFeatures() {
  // The modal's slice and the request below are handed over directly here; the parts in the list
  // do this kind of work in their own register function.
  registerReducers({ cardModal });
  addStartRequest(pusherDataRequest);
  // The functions run one after another in the order written, and none is awaited. An exception in
  // one of them ends the loop, so the parts after it, and those behind the flags, would stay
  // unregistered.
  for (const register of [
    registerSite,
    registerStart,
    registerGates,
    registerSites,
    registerDeveloper,
    registerLinks,
    registerNavigation,
    registerInputs,
    registerContent,
    registerAuth,
    registerActivity,
    registerBlog,
    registerComposer,
    registerPostComposer,
    registerPages,
    registerPolls,
    registerMedia,
    registerDocuments,
    registerMembers,
    registerModeration,
    registerForums,
    registerGroups,
    registerGroupScreen,
    registerPurchases,
    registerReactions,
    registerNotifications,
    registerReports,
    registerSettings,
    registerSurveys,
    registerLive,
    registerMessages,
  ])
    register();
  // A build has one course system.
  if (FeatureManager.getIsLearnDashEnabled()) {
    // Downloads belong to LearnDash and share its flag, so they are never registered without it.
    registerLearnDash();
    registerDownloads();
  }
  // The flags are read at the time of this call. FeatureManager has to know its answers by then,
  // because a flag that changes later registers nothing until registerFeatures runs again.
  if (FeatureManager.getIsTutorLMSEnabled()) registerTutor();
  if (FeatureManager.getIsMemberPressEnabled()) registerMemberPress();
}
