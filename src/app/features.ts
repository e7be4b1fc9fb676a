import { register as registerContent } from '@/content/register';
import { register as registerActivity } from '@/features/activity/register';
import { register as registerAuth } from '@/features/auth/register';
import { register as registerComposer } from '@/features/composer/register';
import { register as registerGroups } from '@/features/groups/register';
import { register as registerMembers } from '@/features/members/register';
import { register as registerPolls } from '@/features/polls/register';
import { register as registerReactions } from '@/features/reactions/register';
import { register as registerLinks } from '@/navigation/links/register';
import { register as registerNavigation } from '@/navigation/screens/register';
import { registerReducers } from '@/store/reducerMap';
import { register as registerSite } from '@/store/site/register';
import { register as registerInputs } from '@/ui/inputs/register';
import { cardModal } from '@/ui/modals/cardModalSlice';

import { registerGates } from './gates/register';
import { badgeReducers } from './root/badgeCounts';
import { register as registerSites } from './sites/register';
import { register as registerStart } from './start/register';

/** Every part of the app that brings state, side effects or screens of its own; before the first store. */
export function registerFeatures() {
  registerReducers({ cardModal, ...badgeReducers });
  for (const register of [
    registerSite,
    registerStart,
    registerGates,
    registerSites,
    registerLinks,
    registerNavigation,
    registerInputs,
    registerContent,
    registerAuth,
    registerActivity,
    registerComposer,
    registerPolls,
    registerMembers,
    registerGroups,
    registerReactions,
  ])
    register();
}
