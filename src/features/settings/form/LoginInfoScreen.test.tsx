/*
 * Runs the login form against a real store and plays the server by dispatching the actions that
 * the epics would send. One test loads the form twice around an edit, then ends a save, and reads
 * the inputs after each stage.
 */
import { act, fireEvent, screen } from '@testing-library/react';

import { initI18n } from '@/config/languages/i18n';
import { createSimpleStore } from '@/store/configureStore';
import { loadLateReducers } from '@/store/lateReducers';
import { register as registerSite } from '@/store/site/register';
import { renderStack } from '@/testing/renderStack';

import { register as registerAuth } from '../../auth/register';
import { register as registerNotifications } from '../../notifications/register';
import { register } from '../register';
import { LoginInfoScreen } from './LoginInfoScreen';

registerSite();
registerAuth();
registerNotifications();
register();

beforeAll(() => Promise.all([initI18n('en'), loadLateReducers()]));

const form = (email: string) => [
  { name: 'account_email', label: 'Email', type: 'email', value: email },
  { name: 'pass1', label: 'New password', type: 'password', value: '' },
];

test('what is typed stays while the form comes again; a save brings what the site has', () => {
  const store = createSimpleStore({});
  renderStack(store, { LoginInfoScreen });
  // Each action gets its own act, so the screen renders between two of them and sees every state
  // of the form in turn.
  const arrive = (type: string, response: unknown) => act(() => void store.dispatch({ type, response }));
  const values = () =>
    ['Email', 'New password'].map(name => screen.getByLabelText<HTMLInputElement>(name).value);
  arrive('LOGIN_INFO_FETCH_SUCCESS', form('old@quay.example'));
  fireEvent.change(screen.getByLabelText('New password'), { target: { value: 'knots' } });
  arrive('LOGIN_INFO_FETCH_SUCCESS', form('new@quay.example'));
  expect(values()).toEqual(['new@quay.example', 'knots']);

  // The screen looks for updateInProgress in the form it saw before. Without this step the success
  // would count as a mere reload, and 'knots' would stay in the password field.
  arrive('LOGIN_INFO_UPDATE_LOADING', undefined);
  arrive('LOGIN_INFO_UPDATE_SUCCESS', { data: form('new@quay.example'), success: 'Saved' });
  expect(values()).toEqual(['new@quay.example', '']);
});
