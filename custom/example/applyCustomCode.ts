import { lazy } from 'react';

import type { ExternalCodeSetup } from '@/hooks/registry';

import { helpVisits } from './helpVisits';

export function applyCustomCode({ navigationApi, reduxApi, cssApi }: ExternalCodeSetup): void {
  navigationApi.replaceScreenComponent(
    'SettingsAboutScreen',
    lazy(() => import('./HelpScreen')),
  );
  reduxApi.addReducer('helpVisits', helpVisits);
  cssApi.addGlobalStyle('title', ({ primaryColor }) => ({ color: primaryColor, letterSpacing: 0.5 }));
}
