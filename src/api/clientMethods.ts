import type { RestClient } from './AxiosApi';
import type { Cancelable } from './cancelable';
import type { Endpoint } from './endpoint';
import { account } from './endpoints/account';
import { activity } from './endpoints/activity';
import { blog } from './endpoints/blog';
import { core } from './endpoints/core';
import { forums } from './endpoints/forums';
import { groups } from './endpoints/groups';
import { learndash } from './endpoints/learndash';
import { media } from './endpoints/media';
import { memberpress } from './endpoints/memberpress';
import { members } from './endpoints/members';
import { messages } from './endpoints/messages';
import { purchases } from './endpoints/purchases';
import { tutor } from './endpoints/tutor';

export const endpoints = {
  ...account,
  ...activity,
  ...blog,
  ...core,
  ...forums,
  ...groups,
  ...learndash,
  ...media,
  ...memberpress,
  ...members,
  ...messages,
  ...purchases,
  ...tutor,
};

type Endpoints = typeof endpoints;

/** What the client can ask of the site, by name. */
export type ClientMethods = {
  [Name in keyof Endpoints]: Endpoints[Name] extends Endpoint<infer A, infer R>
    ? (...args: A) => Cancelable<R>
    : never;
};

/** Gives the class a method for each of them; customers' code may replace one. */
export function withMethods(Client: typeof RestClient) {
  const methods = (Object.entries(endpoints) as [string, Endpoint<unknown[], unknown>][]).map(
    ([name, endpoint]) => [
      name,
      function request(this: RestClient, ...args: unknown[]) {
        return endpoint.call(this, args, name);
      },
    ],
  );
  // Hundreds of methods added to the class itself, one by one, take some percent of the app's start.
  Object.setPrototypeOf(Client.prototype, Object.fromEntries(methods) as object);
  return Client as new (serverUrl: string) => RestClient & ClientMethods;
}
