import { type Id, isSameId } from '@/common/records';
import { links } from '@/platform/links';

import { isAppSchemeLink } from './accountLinks';

/**
 * A link that led to the sign-in, or came while a moderator changed eyes: it opens after that, which draws the app anew.
 * `member`: whose session was over when they followed it; nobody else finds it.
 */
let waiting: { url: string; member?: Id } | undefined;

export const hold = (url: string, member?: Id) => {
  waiting = { url, member };
};

/** For the member who is there now. */
export function take(member: Id | undefined): string | undefined {
  const { url, member: owner = member } = waiting ?? {};
  waiting = undefined;
  return isSameId(owner, member) ? url : undefined;
}

let followed: { url: string; at: number } | undefined;

/** When the site then says that the session was over, the link opens once its member is back. */
export const noteFollowed = (url: string) => {
  followed = { url, at: Date.now() };
};

export const forgetFollowed = () => {
  followed = undefined;
};

/** Holds the link that was followed last, unless that is as long ago. */
export function holdFollowed(member?: Id, longAgo = Infinity) {
  if (followed && Date.now() - followed.at < longAgo) hold(followed.url, member);
}

/** The system names the address that started the app as long as it runs. */
let isLaunchFollowed = false;
let stopCatching = () => {};

/** Hands over what the system gives to the app. While the app is drawn anew nobody follows links: they wait for that. */
export function followLinks(follow: (url: string) => void): () => void {
  if (!isLaunchFollowed)
    links.launchUrl().then(
      url => url && follow(url),
      () => undefined,
    );
  isLaunchFollowed = true;
  stopCatching();
  const stop = links.onUrl(follow);
  return () => {
    stop();
    stopCatching = links.onUrl(url => {
      if (!isAppSchemeLink(url)) hold(url);
    });
  };
}
