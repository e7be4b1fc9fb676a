import { buildConfig } from '@/config/build/buildConfig';
import { isIntercomEnabled } from '@/config/build/predicates';
import { orNothing } from '@/hooks/faults';
import { getExternalCodeSetup } from '@/hooks/registry';
import { intercom } from '@/platform/intercom';
import type { MemberRecord } from '@/records/members';
import type { RootState } from '@/store/state';

import { emailOf } from './emailOf';

type Member = RootState['user']['userObject'];

/** Whom Intercom knows. It outlives the store: another site of the network changes nothing. */
let registered: Member = null;

async function register(member: NonNullable<Member>) {
  const { registerIntercomUser } = getExternalCodeSetup().configApi;
  if (registerIntercomUser) {
    orNothing(registerIntercomUser)({ user: member as MemberRecord });
    return;
  }
  await intercom.logIn({ id: String(member.id) });
  // The member can have signed out meanwhile.
  if (registered === member) intercom.update({ name: member.name ?? '', email: emailOf(member) });
}

/** Keeps Intercom's idea of the member in step with the app's; to be called after each change of the state. */
export function IntercomProvider({ user }: Pick<RootState, 'user'>): void {
  const member = user.restoreUser ?? user.userObject; // a moderator stays who they are in another member's eyes
  if (!isIntercomEnabled(buildConfig) || Boolean(registered) === Boolean(member)) return;
  registered = member;
  if (member) register(member).catch(() => undefined);
  else intercom.logOut();
}
