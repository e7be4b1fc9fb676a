import { screen } from '@testing-library/react';

import { initLanguage } from '@/config/languages/i18n';
import { register as registerNotifications } from '@/features/notifications/register';
import { renderInApp } from '@/testing/renderInApp';

import { TestAppOptionsScreen } from './TestAppOptionsScreen';

registerNotifications();
beforeAll(() => initLanguage());

test('testers read what their phone has allowed', () => {
  const navigation = { dispatch: () => {}, getState: () => ({ routes: [1, 2] }) };
  const logging = { 'settings:notifications': 'granted', Camera: 'denied' };
  renderInApp(<TestAppOptionsScreen navigation={navigation} />, { logging });
  const valueOf = (title: string) => screen.getByText(title).nextElementSibling?.textContent;
  expect(['Device token', 'Notifications', 'Camera'].map(valueOf)).toEqual(['', 'Allowed', 'Not allowed']);
});
