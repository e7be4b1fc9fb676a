/*
 * Checks the exact moments of the typing signals on fake timers.
 */
import { Subject } from 'rxjs';

import { typingSignals } from './typingSignals';

test('the others hear now and then that somebody types, and at once when the text is gone', () => {
  jest.useFakeTimers();
  const changes = new Subject<boolean>();
  const heard: string[] = [];
  const start = Date.now();
  const signals = typingSignals(changes).subscribe(isTyping =>
    heard.push(`${isTyping ? 'types' : 'stops'} ${Date.now() - start}`),
  );
  // Changes come at 0 to 5500 ms. The first is heard after 1200, the next 4800 later; the stop
  // drops those due at 6200 and 6700.
  for (let change = 0; change < 12; change++) {
    changes.next(true);
    jest.advanceTimersByTime(500);
  }
  changes.next(false);
  jest.advanceTimersByTime(10_000);
  expect(heard).toEqual(['types 1200', 'types 6000', 'stops 6000']);
  signals.unsubscribe();
  jest.useRealTimers();
});
