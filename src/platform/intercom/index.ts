/*
 * Hands each call on to Intercom's client by way of `kit`, which also tells whether it is
 * available; `logIn` alone returns a promise.
 */
import type * as IntercomKit from '@intercom/intercom-react-native';

import { optionalKit } from '../kit';
import type { Intercom } from './types';

/**
 * The import above is of types alone; the module is loaded only when this function runs.
 */
const kit = optionalKit(
  'Intercom',
  () => require('@intercom/intercom-react-native') as typeof IntercomKit,
  'default',
);

export const intercom: Intercom = {
  get available() {
    return kit.available;
  },
  logIn: ({ id }) =>
    kit.call(async ({ default: client }) => {
      await client.loginUserWithUserAttributes({ userId: id });
    }),
  update: user => kit.tell(({ default: client }) => client.updateUser(user)),
  logOut: () => kit.tell(({ default: client }) => client.logout()),
  openComposer: () => kit.tell(({ default: client }) => client.presentMessageComposer()),
  sendToken: token => kit.tell(({ default: client }) => client.sendTokenToIntercom(token)),
};
