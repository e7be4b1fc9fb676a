import { ofThisSession } from '@/api/session';

import type { ApiRequest, RequestDecorator } from '../request';
import { asWrite, nameChange } from '../writes';
import { isReading } from './headers';

/** How the app finds out through whose eyes a moderator looks: the site may end or change that by itself. */
export interface ViewCheck {
  isDue(): boolean; // before something is written
  /** Where the site answers as somebody else than the app shows, the app follows, which ends the session. */
  run(): Promise<unknown>;
  /** The site has named the viewed member, or nobody, in an answer that can't be an old one. */
  believe(named: string): Promise<unknown>;
}

/** These tell or change it themselves. */
const isAboutView = ({ url }: ApiRequest) => /\/jwt\/[\w-]+$|\/members\/me(?:\?|$)/.test(url);

const placeOf = ({ url }: ApiRequest) => url.replace(/\?.*/, '').replaceAll(/\d+/g, '');

/**
 * Nothing is written in another name than the bar says, and nothing that was read in another name is shown below it.
 * What was read without naming the viewed member is only a hint: a cache may keep the headers of another day, or none.
 */
export const ViewAsDecoratorBuilder = (
  viewedMember: () => unknown,
  getCheck: () => ViewCheck | null | undefined,
  onSwitch: (userId: string) => void,
): RequestDecorator => {
  const misleading = new Set<string>(); // places whose answers gave a wrong hint
  return next => async request => {
    if (isAboutView(request)) return next(request);
    const isMembers = Boolean(request.headers.accessToken);
    const check = isMembers ? getCheck() : undefined;
    const isWrite = isMembers && !isReading(request);
    if (isWrite)
      do {
        await ofThisSession(Promise.resolve(nameChange()));
        if (check?.isDue()) await ofThisSession(check.run());
      } while (nameChange());
    const response = await (isWrite ? asWrite(next(request)) : next(request));
    const { 'fxapp-switched-user': named = '', 'fxapp-logged-in': isSignedIn } = response.headers;
    const viewed = viewedMember();
    if (isSignedIn === 'no' || named === String(viewed || '')) return response;
    if (check && isWrite && isSignedIn === 'yes') {
      await ofThisSession(check.believe(named).catch(() => undefined));
      return response;
    }
    if (!viewed) onSwitch(named);
    if (!viewed || !check) return response;
    const place = placeOf(request);
    if (misleading.has(place)) return response;
    const checked = check.run().then(
      () => {
        if (viewedMember() === viewed) misleading.add(place);
      },
      () => undefined, // nobody knows: the next answer asks again
    );
    await ofThisSession(checked);
    return response;
  };
};
