/**
 * @jest-environment ./site/testing/environment.ts
 */

import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import type { Store } from 'redux';

import { initI18n } from '@/config/languages/i18n';
import { dialogs, PlatformRoot } from '@/platform/dialogs';
import { memberToViewModel } from '@/store/viewModels/members';
import { createMemberStore } from '@/testing/memberStore';
import { StoreToasts } from '@/ui/toasts/StoreToasts';

import { register } from '../register';
import { groupSelectUser } from './inviteActions';
import { SubmitInvite } from './SubmitInvite';

register();
const Stack = createStackNavigator();
/**
 * The ids of the invited member and of the group.
 */
const [nia, choir] = [7, 100_003];

// The same invitation is sent three times, against a server error, a lost connection and a refusal
// that ends as a success. Each fault applies once, so it has to be set just before the press it is
// meant for.
test('invitations that couldn’t be sent are still there, and can be sent again', async () => {
  await initI18n();
  const site = await startSite();
  const { store } = await createMemberStore(site.url, 'maya');
  // A function, because the reducer returns new objects: a value taken here would keep showing the
  // flags from before the first press.
  const sent = () => store.getState().groupInvites.create;
  const guest = memberToViewModel({ id: nia, name: 'Nia' }, () => undefined, false);
  // Puts the pick straight into the store, which is where SubmitInvite looks for it, so the picker
  // needn't be rendered.
  store.dispatch(groupSelectUser(choir, guest));
  const path = 'fenwix/v1/groups/invites/multiple';
  await site.control.fault({ match: { path }, times: 1, answer: { status: 500 } });
  render(
    <PlatformRoot>
      <Provider store={store as unknown as Store}>
        <NavigationContainer>
          <Stack.Navigator screenOptions={{ headerShown: false }}>
            <Stack.Screen
              name="SubmitInvite"
              component={SubmitInvite as never}
              initialParams={{ groupId: choir }}
            />
          </Stack.Navigator>
        </NavigationContainer>
        <StoreToasts />
      </Provider>
    </PlatformRoot>,
  );
  const press = async () => fireEvent.click(await screen.findByRole('button', { name: 'Send' }));
  await press();
  // Loading sets error back to null, so a value here belongs to the attempt just made.
  await waitFor(() => expect(sent().error).not.toBeNull());
  // Only a successful sending empties the picks; after the failure Nia must still be listed.
  expect(screen.getByText('Nia')).toBeTruthy();
  // Set up after the first failure, so it counts only the toasts of the second and third press. A
  // spy still calls the real method, which is why the text can be found on the screen as well.
  const told = jest.spyOn(dialogs, 'toast');
  await site.control.fault({ match: { path }, times: 1, answer: { cut: 'before' }, done: true });
  await press();
  expect(await screen.findByText('No connection to the site. Please try again later.')).toBeTruthy();
  // Sites refuse a second invitation: the first has arrived.
  const refusal = { status: 500, code: 'bp_rest_group_invite_cannot_create_item' };
  await site.control.fault({ match: { path }, times: 1, answer: refusal });
  await press();
  await waitFor(() => expect(sent().success).toBe(true));
  // The one call comes from the second press; the third ended in success and must not add another.
  expect(told.mock.calls.filter(([text]) => text.startsWith('No connection'))).toHaveLength(1);
});
