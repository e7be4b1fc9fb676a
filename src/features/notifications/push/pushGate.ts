import { EMPTY, filter, type MonoTypeOperatorFunction, type Observable } from 'rxjs';

import { isEnabledForPlatform } from '@/config/build/predicates';
import type { BuildConfig } from '@/config/build/types';
import { getExternalCodeSetup } from '@/hooks/registry';
import { type AnyAction, isAction } from '@/store/actions';

export const isPushOn = ({ push_notifications: push, firebase }: BuildConfig): boolean =>
  isEnabledForPlatform(push) &&
  push?.provider === 'firebase' &&
  isEnabledForPlatform(firebase) &&
  !getExternalCodeSetup().appInitialisationApi.sandboxEnabled;

/** Lets nothing through in an app that gets no push messages. */
export const onlyWhenFirebaseIsOn =
  <T>(buildConfig: BuildConfig): MonoTypeOperatorFunction<T> =>
  source =>
    isPushOn(buildConfig) ? source : EMPTY;

/** The app is about to leave this site for another one. */
export const siteChange = (actions: Observable<AnyAction>) =>
  actions.pipe(filter(action => isAction(action, 'SITES_WILL_CHANGE')));
