import { tellArrival } from '@/store/sendOnce';
import type { RootState } from '@/store/state';

import { createKeptText } from './keptText';

const state = { config: {}, auth: {} } as RootState;
const kept = createKeptText<object>('test');

test.each([
  { left: '<p>Oil.</p>', arrived: 'Oil.', files: [], isKept: false },
  { left: '<p>Oil.</p>', arrived: 'Thanks.', files: [5], isKept: true },
  { left: '', arrived: 'Thanks.', files: [], isKept: true },
  { left: '', arrived: '', files: [], isKept: false },
  { left: '', arrived: '@ben', files: [5], isKept: false },
])('"$left" waits after "$arrived" with files $files: $isKept', ({ left, arrived, files, isKept }) => {
  const place = kept.draftAt(state, 'topic');
  place.keep({ text: left, wasOnItsWay: true });
  tellArrival(arrived, files);
  expect(place.read() !== undefined).toBe(isKept);
});
