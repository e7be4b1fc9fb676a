/**
 * @jest-environment ./site/testing/environment.ts
 */

import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ComponentType } from 'react';
import { Provider } from 'react-redux';

import { getExternalCodeSetup } from '@/hooks/registry';
import { signupExit, signupRequested } from '@/kits/session/sessionActions';
import { getNavigationService } from '@/navigation/service';
import { PlatformRoot } from '@/platform/dialogs';
import { settingsLoadingSuccess } from '@/store/site/settings';
import { type AuthStore, createAuthStore } from '@/testing/authStore';
import { PortalHost, PortalProvider } from '@/ui/Portal';

import { CodeVerificationScreen } from '../codes/CodeVerificationScreen';
import { keepPassword } from '../heldPassword';
import { ForgotScreen } from '../password/ForgotScreen';
import { resetPasswordRequested } from '../password/passwordActions';
import { login } from '../signIn';
import { SignupScreen } from './SignupScreen';

/**
 * Read off what startSite resolves to, so the type follows the fixture and needs no declaration of
 * its own.
 */
type Site = Awaited<ReturnType<typeof startSite>>;
/**
 * One site serves the whole run and is reset between tests; the store below is made anew for each
 * test, so no sign-in carries over.
 */
let site: Site;
let app: AuthStore;

const Stack = createStackNavigator();
const Inner = createStackNavigator();
/**
 * The keys are the route names and also the values that open accepts. LoginScreen draws nothing,
 * but it has to be a route, because the way on from a sign-up without a code navigates to it by
 * name.
 */
const screens = { SignupScreen, CodeVerificationScreen, ForgotScreen, LoginScreen: () => null };

/**
 * The inner stack sits under a route called Auth, as the sign-up epic navigates to Auth and names
 * the screen inside it. The params become the initial params of each screen, not of the first
 * alone.
 */
const Door = ({ first, params }: { first: string; params?: object }) => (
  <Inner.Navigator initialRouteName={first} screenOptions={{ headerShown: false }}>
    {Object.entries(screens).map(([name, component]) => (
      <Inner.Screen key={name} name={name} component={component as ComponentType} initialParams={params} />
    ))}
  </Inner.Navigator>
);

/**
 * Puts the settings into the store and then draws the app at the given screen. The order matters:
 * the first render already reads the settings, such as those for sign-up and for the code.
 */
const open = (first: keyof typeof screens, params?: object) => {
  app.dispatch(
    settingsLoadingSuccess(
      {
        app_auth: {
          enable_signup: true,
          enable_inapp_account_verification: true,
          signup_form: 'fenwix_registration',
        },
        _embedded: { fx_settings: [{ platform: {} }] },
      } as never,
      false,
    ),
  );
  // The ref hands the container to the navigation service. Epics have no component to navigate
  // from and go through that service, so without it the step from the alert to the code screen
  // would lead nowhere.
  render(
    <PlatformRoot>
      <Provider store={app}>
        <PortalProvider>
          <NavigationContainer ref={navigator => getNavigationService().setNavigator(navigator as never)}>
            <Stack.Navigator screenOptions={{ headerShown: false }}>
              <Stack.Screen name="Auth">{() => <Door first={first} params={params} />}</Stack.Screen>
            </Stack.Navigator>
          </NavigationContainer>
          <PortalHost />
        </PortalProvider>
      </Provider>
    </PlatformRoot>,
  );
};
const field = (name: string) => screen.getByLabelText<HTMLInputElement>(name);
/**
 * Sets each field's whole value with one change event, in the order given. A label that matches no
 * field, or more than one, throws, so a field that has gone missing fails the test here.
 */
const type = (typed: Record<string, string>) =>
  Object.entries(typed).forEach(([name, value]) => fireEvent.change(field(name), { target: { value } }));
/**
 * The selector asks for text inside a button, so a title with the same words isn't matched. The
 * click lands on the inner text and bubbles up to the button.
 */
const press = (name: string) => fireEvent.click(screen.getByText(name, { selector: '[role=button] *' })); // by role it takes half a second each

/** Closes the alert, and waits until it is gone. */
const confirm = async () => {
  press('OK');
  // The next alert has an OK too. Were the old one still there, getByText would find two matches
  // and throw.
  await waitFor(() => expect(screen.queryByText('OK')).toBeNull());
};

/**
 * For tests that expect something not to happen: there is no change to wait for, so real time has
 * to pass before the state is read.
 */
const pause = () => new Promise(resolve => setTimeout(resolve, 200));

beforeAll(async () => {
  site = await startSite();
});
// The site is reset before the store is made, so that the store starts against a site without the
// last test's accounts, mail or faults.
beforeEach(async () => {
  await site.control.reset();
  app = await createAuthStore(site.url);
});
afterEach(() => app.end());

// Goes through both kinds of refusal, the form's own check and the site's answer, and then through
// a wrong and a right code. Each alert is closed before the next step.
test('a new member fills in the form, mends what is wrong, enters the code and is in', async () => {
  open('SignupScreen');
  await screen.findByLabelText('Confirm Email');
  type({
    Email: 'maya@harbour.example',
    'Confirm Email': 'maya@harbour.example',
    Password: 'Sail@2026',
    'Confirm Password': 'Sail@2026',
    'First Name': 'Ida',
    Nickname: 'ida',
  });
  press('Create account');
  await screen.findAllByText('Profile Type is needed'); // told before anything is sent
  await confirm();
  fireEvent.click(screen.getByText('Select Profile Type'));
  fireEvent.click(await screen.findByText('Boat builder'));
  await screen.findByLabelText('Shed Number'); // asked of boat builders alone
  press('Create account');
  await screen.findByText(/that email address is already used/);
  await confirm();
  // A refusal must not empty the form: the name typed before it is still there, so the test mends
  // the two addresses and nothing else.
  expect(field('First Name').value).toBe('Ida');

  type({ Email: 'ida@harbour.example', 'Confirm Email': 'ida@harbour.example' });
  press('Create account');
  await screen.findByText('Almost there');
  // The alert follows the site's answer to the registration, so the mail with the code can be read
  // at once, without waiting.
  const [mail] = await site.control.mail();
  await confirm();
  await screen.findByText(/ida@harbour.example/);
  // No button is pressed for the code: filling the field in sends it. The wrong one goes first, to
  // show that the same field takes another after a refusal.
  fireEvent.change(screen.getByTestId('code_input'), { target: { value: '000000' } });
  await screen.findByText('This code is not valid.');
  await confirm();
  fireEvent.change(screen.getByTestId('code_input'), { target: { value: mail?.code } });
  await waitFor(() => expect(app.auth().isLoggedIn).toBe(true));
  expect(app.getState().user.userObject?.name).toBe('Ida');
});

// Both hooks are set before the screen opens. The button's label carries the typed address, which
// proves that values set through the customer's field reach the customer's button.
test("a customer's own fields and button follow what is typed", async () => {
  const { authApi } = getExternalCodeSetup();
  // The outer function gets the form's tools once for the list, the inner one draws a single
  // field. A field counts as invalid when its id is a key of errors, whatever the message is.
  authApi.setRenderSignupFormFields(({ watch, setValue, errors }) => ({ id = '', label }) => (
    <label key={id}>
      {label}
      <input
        value={String(watch(id) ?? '')}
        onChange={({ target }) => setValue(id, target.value)}
        aria-invalid={id in errors}
      />
    </label>
  ));
  authApi.setSignupButton(({ fieldValues, doSignup }) => (
    <button
      type="button"
      onClick={doSignup}
    >{`Join as ${(fieldValues as { signup_email?: string }).signup_email}`}</button>
  ));
  open('SignupScreen');
  await screen.findByLabelText('Email');
  type({ Email: 'ida@harbour.example' });
  expect(field('Email').value).toBe('ida@harbour.example');
  fireEvent.click(screen.getByText('Join as ida@harbour.example'));
  // Read straight after the click without waiting, so the check has to run within it. Nickname was
  // left empty; the same failed check opens the alert that is closed at the end.
  expect(field('Nickname').getAttribute('aria-invalid')).toBe('true');
  // The hooks live in a registry outside the store, which a new store doesn't clear. They are
  // taken back so that the next tests get the usual fields and button.
  authApi.setRenderSignupFormFields(null);
  authApi.setSignupButton(null);
  await confirm();
});

test('nobody is signed in by a sign-up that they left', async () => {
  const path = 'fenwix-app/v1/batch';
  // The batch request is the second of the two that signUpAndIn makes. Holding it stops the
  // sign-up when the provider's account is accepted but nobody is signed in yet.
  await site.control.fault({ match: { path }, times: 1, hold: 'session' });
  app.dispatch(signupRequested({ service: 'google', email: 'maya@harbour.example' }, true));
  await pause();
  expect(app.getState().signup.isFetching).toBe(true);
  // The exit comes while the answer is held, and the answer is let go afterwards. Had the exit not
  // cut the work off, the late session would sign the member in during the second pause.
  app.dispatch(signupExit());
  await site.control.release({ name: 'session' });
  await pause();
  expect([app.getState().signup.isFetching, app.auth().isLoggedIn]).toEqual([false, false]);
});

test('an account that was activated elsewhere is in without the code', async () => {
  // Held before the screen opens, just as the epic keeps the password before it navigates there.
  // The test types neither a code nor a password.
  keepPassword('maya-pw');
  open('CodeVerificationScreen', { email: 'maya', code: '' });
  await waitFor(() => expect(app.auth().isLoggedIn).toBe(true));
});

test('a provider’s account is asked for what it lacks, and is in', async () => {
  app.dispatch(signupRequested({ service: 'google', email: 'new@harbour.example' }, true));
  // The first try ends in a list of what the provider didn't supply, here two fields. The screen
  // opens after that, so that it shows these and not the site's full form.
  await waitFor(() => expect(app.getState().signupFields.requiredFields).toHaveLength(2));
  open('SignupScreen');
  await screen.findByText('Please complete your profile.');
  // The provider vouches for the member, so no password is asked for.
  expect(screen.queryByLabelText('Password')).toBeNull();
  type({ Email: 'maya@harbour.example', Nickname: 'newcomer' });
  press('Create account');
  await screen.findByText(/that email address is already used/);
  await confirm();
  type({ Email: 'newcomer@harbour.example' });
  press('Create account');
  await waitFor(() => expect(app.auth().isLoggedIn).toBe(true));
});

test('a forgotten password is replaced through the link of an e-mail, once', async () => {
  open('ForgotScreen');
  press('Send link');
  await screen.findByText('Please enter your email or username.');
  await confirm();
  type({ 'Email or username': 'maya' });
  press('Send link');
  await screen.findByText('Check your email');
  const [mail] = await site.control.mail();
  // The key is taken from the link's query, as the page behind the link would do.
  const key = new URL(mail?.link ?? '').searchParams.get('key') ?? '';
  // Sends one new password and returns the state once the request is over, so that two tries can
  // be compared one after the other.
  const renew = async (password: string) => {
    app.dispatch(resetPasswordRequested({ password, confirm_password: password, key, login: 'maya' }));
    await waitFor(() => expect(app.getState().resetPassword.isFetching).toBe(false));
    return app.getState().resetPassword;
  };
  // Both tries use the same key. The first spends it, so the second must be refused, and with the
  // code for an invalid key rather than a general error.
  await act(async () => {
    expect(await renew('New@pass1')).toMatchObject({ success: true });
    expect(await renew('Other@pass1')).toMatchObject({
      success: false,
      errorCode: 'invalid_password_reset_key',
    });
  });
  // Signing in shows that the password changed on the site and not just in the store. The screen
  // is still mounted and may redraw, hence act.
  await act(() => app.dispatch(login({ username: 'maya', password: 'New@pass1' }))!.request);
  expect(app.auth().isLoggedIn).toBe(true);
});

test('the form is asked for anew after a sign-out, and a site without an answer leaves the usual one', async () => {
  await app.dispatch(login({ username: 'maya', password: 'maya-pw' }))?.request;
  const path = { path: 'fenwix-app/v1/signup/form' };
  // Dispatched by hand: this action alone makes loadSignupFields ask for the form again.
  app.dispatch({ type: 'LOGOUT_SUCCESS' });
  await waitFor(() => expect(app.getState().signupFields.loaded).toBe(true));
  expect(app.getState().signupFields.data.length).toBeGreaterThan(10);
  await site.control.fault({ match: path, answer: { status: 500 } });
  app.dispatch({ type: 'SIGNUP_FIELDS_FETCH_REQUEST' });
  // The error is waited for first; then loading must be over as well, or the screen would go on
  // waiting for a form after a failed request.
  await waitFor(() => expect(app.getState().signupFields.error).toBeTruthy());
  expect(app.getState().signupFields).toMatchObject({ loading: false });
});
