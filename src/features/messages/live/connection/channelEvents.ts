import { Observable, takeUntil } from 'rxjs';

import { onSessionEnd } from '@/api/session';
import { isJsonString } from '@/common/text';
import type { RootState } from '@/store/state';

import { getPusherManager } from './PusherManager';

/** What happens on a channel, which is subscribed for it. A second listener to the same event hears nothing. */
export const channelEvents = (getState: () => RootState, channel: string, event: string) =>
  new Observable<unknown>(subscriber => {
    const manager = getPusherManager(getState());
    manager.subscribeToChannel(channel);
    const tell = (data: unknown) => {
      if (typeof data !== 'string') subscriber.next(data);
      else if (isJsonString(data)) subscriber.next(JSON.parse(data));
    };
    return manager.bindEvent(channel, event, tell, { uniqueHandlerKey: `${channel}${event}` });
  });

const sessionEnd = new Observable<true>(subscriber => onSessionEnd(() => subscriber.next(true)));

/** What an event sets going for one member must not reach the store of the next. */
export const untilSessionEnds = <E>() => takeUntil<E>(sessionEnd);
