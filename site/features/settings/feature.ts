/*
 * Serves the account settings: the list of tabs, the forms behind the login, privacy and export
 * tabs, and the deletion of an account. The login and privacy forms come from neighbouring
 * modules, while export and deletion are handled here. Deleting can be asked for through two
 * routes, which end in the same function.
 */
import type { AccountTabRecord } from '@/records/account';
import type { FormAnswerRecord } from '@/records/common';

import { forbid, isTrue } from '../../core/manners';
import type { Ask, Feature, Fields } from '../../core/types';
import { notificationsTab } from '../notifications/choices';
import { loginForm, saveLogin } from './login';
import { privacyForm, savePrivacy } from './privacy';

const tabs = (ask: Ask): AccountTabRecord[] => [
  { slug: 'general', name: 'Login Information' },
  notificationsTab(ask),
  { slug: 'profile', name: 'Privacy' },
  { slug: 'blocked-members', name: 'Blocked Members' },
  { slug: 'invites', name: 'Group Invites' },
  { slug: 'export', name: 'Export Data' },
  { slug: 'delete-account', name: 'Delete Account' },
];

/**
 * The form, the check and the error share this name, so the app can put the error next to the
 * checkbox.
 */
const exportField = 'member-data-export';

function exportData({ site, me, body }: Ask): FormAnswerRecord {
  if (!isTrue((body.fields as Fields | undefined)?.[exportField]))
    return { error: { [exportField]: 'Nothing was asked for.' } };
  // No export is made at this point; the request just leaves a mail with the link in it.
  site.mail.push({
    to: me?.email ?? '',
    subject: 'Confirm your data export',
    link: `${site.url}/export/${me?.login}.zip`,
  });
  return { notices: 'Please check your email to confirm the request.' };
}

/** Others' records name the member, so the row stays; nobody can sign in with it or find it. */
function leave({ site, me }: Ask, id: number) {
  // An id that isn't a number becomes NaN, which equals no id, so it is refused as well. Admins
  // can't delete themselves.
  if (me?.id !== id || me.role === 'admin') forbid();
  // The id keeps the placeholder login unique: member 57 becomes 'deleted-57'.
  const gone = `deleted-${id}`;
  site.db.members.change(id, {
    login: gone,
    email: '',
    password: gone,
    name: 'Former member',
    isSuspended: true,
  });
  // Called without a session to spare, unlike after a change of password, so the device that asked
  // is signed out too.
  site.sessions.endAll(id);
  return { deleted: true };
}

export const feature: Feature = {
  name: 'settings',
  firstIds: {},
  after: ['members', 'profiles', 'notifications'],
  routes(on) {
    const path = 'fenwix-app/v1/account-settings';
    on.get(path, 'member', tabs);
    on.get(`${path}/general`, 'member', loginForm);
    on.post(`${path}/general`, 'member', saveLogin);
    on.get(`${path}/profile`, 'member', privacyForm);
    on.post(`${path}/profile`, 'member', savePrivacy);
    on.get(`${path}/export`, 'member', () => [{ name: exportField, type: 'checkbox', value: false }]);
    on.post(`${path}/export`, 'member', exportData);
    on.delete('fenwix/v1/members/:id', 'member', ask => leave(ask, Number(ask.params.id)));
    on.post('fenwix-app/core/v1/delete-account', 'member', ask => leave(ask, ask.me?.id ?? 0));
  },
};
