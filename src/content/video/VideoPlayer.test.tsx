import { act, fireEvent, screen } from '@testing-library/react';

import { initI18n } from '@/config/languages/i18n';
import { platformTest } from '@/platform/testing/observe';
import { ActionTypes } from '@/store/actionTypes';
import { registerReducers } from '@/store/reducerMap';
import { renderInApp } from '@/testing/renderInApp';

import { VideoPlayer } from './VideoPlayer';

registerReducers({
  media: (state: object | undefined, action) =>
    action.type === ActionTypes.MEDIA_UPDATE_ACTIVE && 'id' in action
      ? { activePlayer: action.id }
      : (state ?? {}),
});
beforeAll(() => initI18n('en'));

beforeEach(() => {
  platformTest.reset();
  jest.spyOn(HTMLMediaElement.prototype, 'play').mockImplementation(function play(this: HTMLMediaElement) {
    this.dispatchEvent(new Event('play'));
    return Promise.resolve();
  });
  jest.spyOn(HTMLMediaElement.prototype, 'pause').mockImplementation(function pause(this: HTMLMediaElement) {
    this.dispatchEvent(new Event('pause'));
  });
});
afterEach(() => jest.restoreAllMocks());

const films = () => Array.from(document.querySelectorAll('video'));
const begin = async () => {
  const button = screen.getAllByRole('button', { name: 'Play' })[0] as HTMLElement;
  await act(async () => void fireEvent.click(button));
  await act(async () => films().forEach(film => fireEvent.playing(film)));
};

test('a film that doesn’t load says so, and begins anew with the next press', async () => {
  renderInApp(<VideoPlayer url="https://club.example/a.mp4" />);
  await begin();
  const [first] = films();
  await act(async () => void fireEvent.error(first as HTMLVideoElement));
  expect(screen.getByRole('alert').textContent).toContain('didn’t load');
  expect(films()).toEqual([]);
  await begin();
  expect(screen.queryByRole('alert')).toBeNull();
  expect(films()).toHaveLength(1);
});

test('the phone stays awake while one film follows another', async () => {
  const { unmount } = renderInApp(
    <>
      <VideoPlayer url="https://club.example/a.mp4" />
      <VideoPlayer url="https://club.example/b.mp4" />
    </>,
  );
  const awake = () => platformTest.calls('screen', 'keepAwake').map(({ args }) => args[0]);
  await begin();
  await begin(); // the first now has a button to pause
  expect(screen.getAllByRole('button', { name: 'Play' })).toHaveLength(1);
  expect(awake()).toEqual([true]);
  unmount();
  expect(awake()).toEqual([true, false]);
});
