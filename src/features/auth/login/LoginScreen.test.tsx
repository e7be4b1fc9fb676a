/**
 * @jest-environment ./site/testing/environment.ts
 */

import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';

import { PlatformRoot } from '@/platform/dialogs';
import { settingsLoadingSuccess, termsOfServiceFetchSuccess } from '@/store/site/settings';
import { type AuthStore, createAuthStore } from '@/testing/authStore';
import { PortalHost, PortalProvider } from '@/ui/Portal';

import { takePassword } from '../heldPassword';
import { login } from '../signIn';
import { LoginScreen } from './LoginScreen';

/**
 * Follows whatever startSite resolves to, so the type needs no upkeep of its own.
 */
type Site = Awaited<ReturnType<typeof startSite>>;
let site: Site;
let app: AuthStore;

const Stack = createStackNavigator();
/**
 * Takes the place of the other screens and prints name and parameters, so a test can read where
 * the app went and with what.
 */
const Route = ({ route }: { route: { name: string; params?: object } }) => (
  <Text>{`${route.name} ${JSON.stringify(route.params ?? {})}`}</Text>
);

/**
 * The menu number is the key of the container: with another number React drops the whole
 * navigation tree and builds it anew, while the store stays.
 */
const inApp = (content: ReactNode, menu: number) => (
  <PlatformRoot>
    <Provider store={app}>
      <PortalProvider>
        <NavigationContainer key={menu}>{content}</NavigationContainer>
        <PortalHost name="portal-scrollable-modal" />
      </PortalProvider>
    </Provider>
  </PlatformRoot>
);

/** Gives what happens when another menu arrives: all screens are drawn anew. */
const open = (settings: object) => {
  // Goes into the store before the first drawing, so the screen starts with these settings. The
  // cast lets a test give just the part it needs.
  app.dispatch(settingsLoadingSuccess(settings as never, false));
  const screens = (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="LoginScreen" component={LoginScreen} />
      {['SignupScreen', 'RegisterProductsScreen', 'ForgotScreen', 'CodeVerificationScreen'].map(name => (
        <Stack.Screen key={name} name={name} component={Route} />
      ))}
    </Stack.Navigator>
  );
  // The first drawing has number 1, and each call of the returned function draws with the next: 2,
  // then 3.
  let menu = 1;
  const { rerender } = render(inApp(screens, menu));
  return () => rerender(inApp(screens, ++menu));
};
const field = (name: string) => screen.getByLabelText<HTMLInputElement>(name);
const type = (username: string, password: string) => {
  fireEvent.change(field('Username'), { target: { value: username } });
  fireEvent.change(field('Password'), { target: { value: password } });
};
const press = (name: string | RegExp) => fireEvent.click(screen.getByRole('button', { name }));
/**
 * Counts the sign-in requests in the site's log, which also shows when a press has sent nothing.
 */
const asked = async () =>
  (await site.control.log({ match: { path: 'fenwix-app/auth/v2/jwt/login' } })).length;

const openToAll = { app_auth: { enable_signup: true } };
const withAgreement = {
  app_auth: { enable_signup: false },
  _embedded: { fx_settings: [{ platform: { 'register-legal-agreement': true } }] },
};

beforeAll(async () => {
  site = await startSite();
});
// The site forgets the last test before a new store is made for it, so held answers and counts
// don't run over into the next.
beforeEach(async () => {
  await site.control.reset();
  app = await createAuthStore(site.url);
});
afterEach(() => app.end());

test('a refusal is told, and what was typed stays', async () => {
  open(openToAll);
  press('Sign in');
  type('maya', 'wrong');
  // Enter in the password field has to sign in just as the button does.
  fireEvent.keyDown(field('Password'), { key: 'Enter' });
  await screen.findByText(/The password you entered for “maya” is incorrect/);
  press('OK');
  expect([field('Username').value, field('Password').value]).toEqual(['maya', 'wrong']);
  expect(await asked()).toBe(1); // the press without a name sent nothing
});

test('the agreement comes first where the site asks for it', async () => {
  // The terms are in the store before the screen opens, so they are there when the agreement is
  // drawn.
  app.dispatch(
    termsOfServiceFetchSuccess({
      id: 1,
      link: `${site.url}/terms`,
      content: { rendered: '<p>Be kind.</p>' },
    }),
  );
  // Nothing is typed in this test: name and password come from the demo credentials.
  open({ ...withAgreement, demo_credentials: { is: true, username: 'maya', password: 'maya-pw' } });
  press('Sign in');
  await screen.findByText('Please accept the terms to go on.');
  press('OK');
  // The message alone wouldn't prove it; zero shows that the press was stopped before a request.
  expect(await asked()).toBe(0);
  fireEvent.click(screen.getByRole('checkbox'));
  press('Sign in');
  await waitFor(() => expect(app.auth().isLoggedIn).toBe(true));
});

test('a menu that arrives meanwhile takes neither what was typed nor the sign-in under way', async () => {
  // Holds one sign-in at the site until it is released, so that the menu can change in the middle
  // of it.
  await site.control.fault({ match: { path: 'fenwix-app/auth/v2/jwt/login' }, times: 1, hold: 'login' });
  const changeMenu = open(openToAll);
  type('maya', 'maya-pw');
  // The new key has unmounted the fields, so their text must come from a place that outlives the
  // screen.
  changeMenu();
  expect([field('Username').value, field('Password').value]).toEqual(['maya', 'maya-pw']);
  press('Sign in');
  // The screen that began the sign-in is gone now, and the session must open all the same.
  changeMenu();
  await waitFor(async () => {
    await site.control.release({ name: 'login' }); // as soon as it has arrived there
    expect(app.auth().isLoggedIn).toBe(true);
  });
});

test('a member whom the site lets in no more is told so and signed out', async () => {
  // Signs in through the store before the screen opens, as the test needs a session that the
  // settings then refuse.
  await app.dispatch(login({ username: 'maya', password: 'maya-pw' }))?.request;
  const changeMenu = open({
    access_controls: { app: { can_access: false, restrict_action: 'login_screen' } },
  });
  await waitFor(() => expect(app.auth().isLoggedIn).toBe(false));
  // The message is looked for after the redraw, so it must outlive the screen that was there at
  // the sign-out.
  changeMenu();
  screen.getByText('You don’t have access to this app');
});

// Both rows get the same 403, and enable_inapp_account_verification decides. With true the code
// screen opens with an empty code and the typed name as email, and the password is held for it.
// With false the site's own message is shown and nothing is held.
test.each([
  [true, /CodeVerificationScreen {"code":"","email":"maya"}/, 'maya-pw'],
  [false, /Not activated yet/, undefined],
])('an account without activation; the app can do it: %s', async (canVerify, shown, password) => {
  await site.control.fault({
    match: { path: 'fenwix-app/auth/v2/jwt/login' },
    answer: { status: 403, code: 'fxapp_auth_require_activation', message: 'Not activated yet' },
  });
  open({
    app_auth: {
      enable_signup: true,
      enable_inapp_account_verification: canVerify,
      signup_form: 'fenwix_registration',
    },
    _embedded: { fx_settings: [{ platform: {} }] },
  });
  type('maya', 'maya-pw');
  press('Sign in');
  await screen.findByText(shown);
  // Reading also empties the slot, so the first row leaves no password behind for the second.
  expect(takePassword()).toBe(password);
});
