import { act, screen } from '@testing-library/react';
import { Map } from 'immutable';

import { t } from '@/config/languages/i18n';
import type { PickedMedia } from '@/platform/picker/types';
import { platformTest } from '@/platform/testing/observe';
import type { RootState } from '@/store/state';
import { renderInApp } from '@/testing/renderInApp';

import { AppAvatar } from './AppAvatar';
import { AvatarImageUpload } from './AvatarImageUpload';
import { provideMediaPickers } from './mediaPickers';

const fileOf = (mime: string): PickedMedia => ({ path: 'a', mime, size: 1, width: 1, height: 1 });

// The second column is the answer to the choose dialog: 0 leads to the gallery, 1 to the camera, 2
// to neither. The last is the kind asked of the picker, "refused" if an alert was shown, or
// undefined if no picker was reached.
test.each([
  ['a photo', 0, 'image/png', {}, 'photo'],
  ['no moving picture', 0, 'image/gif', {}, 'refused'],
  ['a video where it may be one', 0, 'video/mp4', { bothMimeTypes: true }, 'both'],
  ['no video of another kind', 0, 'video/webm', { bothMimeTypes: true }, 'refused'],
  ['only photos from the camera', 1, 'image/jpeg', { bothMimeTypes: true }, 'image'],
  ['nothing when the member turns back', 2, 'image/png', {}, undefined],
  ['nothing while it is off', 0, 'image/png', { disable: true }, undefined],
])('takes %s', async (_, choice, mime, options, outcome) => {
  let asked: string | undefined;
  provideMediaPickers({
    pickImage({ type, handleSelection }) {
      asked = type;
      handleSelection(fileOf(mime));
    },
    takePicture({ mediaType, handleSelection }) {
      asked = mediaType;
      handleSelection(fileOf(mime));
    },
  });
  platformTest.answer('dialogs', 'choose', choice);
  platformTest.answer('dialogs', 'alert', () => undefined);
  const imageRequested = jest.fn();
  let open: () => unknown = () => undefined;
  renderInApp(
    <AvatarImageUpload t={t} imageRequested={imageRequested} {...options}>
      {given => {
        open = given;
        return null;
      }}
    </AvatarImageUpload>,
  );
  await act(async () => {
    await open();
  });
  const isRefused = platformTest.calls('dialogs', 'alert').length > 0;
  // A refused file came through a picker too, so asked is set in that case as well and the alert
  // has to be looked at first.
  expect(isRefused ? 'refused' : asked).toBe(outcome);
  const isTaken = outcome && outcome !== 'refused';
  expect(imageRequested.mock.calls).toEqual(isTaken ? [['a', 'uri', fileOf(mime)]] : []);
  platformTest.reset();
});

test('a dot marks who is online', () => {
  const onlineUsers = Map([
    ['1', { status: 'online' }],
    ['2', { status: 'away' }],
  ]);
  // Ids are numbers here while the map has string keys. 2 is away, 3 is not in the map and the
  // last has no id, which leaves one dot for 1.
  const avatars = [1, 2, 3, undefined].map((id, at) => (
    <AppAvatar key={at} source={{ uri: '' }} onlineStatusId={id} />
  ));
  renderInApp(avatars, { userPresence: { onlineUsers } } as Partial<RootState>);
  expect(screen.getAllByTestId('online')).toHaveLength(1);
});
