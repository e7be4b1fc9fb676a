/*
 * Runs the players in a browser-like document and checks what a user or the phone would notice:
 * buttons, alerts, the slider, the frame's width and the calls to keep the screen awake. Since no
 * media is really played, `play` and `pause` are mocked to fire their events at once, and the
 * tests fire the remaining ones, such as `playing`, `error` and `ended`, themselves. `begin` is
 * the common way to start a film.
 */
import { act, fireEvent, screen } from '@testing-library/react';

import { initI18n } from '@/config/languages/i18n';
import { platformTest } from '@/platform/testing/observe';
import { registerReducers } from '@/store/reducerMap';
import { renderInApp } from '@/testing/renderInApp';

import { AppVideo } from './AppVideo';
import { VideoPlayer } from './VideoPlayer';

// Keeps the id of the player that began last, which is what makes two players on one screen
// compete for the turn.
registerReducers({
  media: (state: object | undefined, action) =>
    action.type === 'MEDIA_UPDATE_ACTIVE' && 'id' in action ? { activePlayer: action.id } : (state ?? {}),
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
/**
 * The click and the event need an `act` each: the video element is mounted by the first press, so
 * `films()` would find nothing to fire at before that has been drawn.
 */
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
  // The failed element is removed, not just paused, so the next press has to make a new one.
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
  // One call for both films: the change from the first to the second must not let the screen go to
  // sleep in between.
  expect(awake()).toEqual([true]);
  unmount();
  expect(awake()).toEqual([true, false]);
});

test('a film that is played again and again doesn’t stop at its end', async () => {
  renderInApp(<VideoPlayer url="https://club.example/a.mp4" loop />);
  await begin();
  await act(async () => void fireEvent.ended(films()[0] as HTMLVideoElement)); // phones tell of every end
  expect(screen.getByRole('button', { name: 'Pause' })).toBeTruthy();
});

test.each([
  { controls: true, sliders: 1 },
  { controls: false, sliders: 0 }, // a lesson that wants to be seen to its end
])('a file has its own shape; with controls: $controls', async ({ controls, sliders }) => {
  // The frame may take 0.75 of the window's height, here 480 of 640. At 720 by 1280 the ratio is
  // 0.5625, so the width is 480 × 0.5625 = 270, less than the 360 of the column.
  Object.defineProperty(window, 'innerHeight', { value: 640, configurable: true });
  fireEvent(window, new Event('resize'));
  renderInApp(<AppVideo url="https://club.example/a.mp4" width={360} controls={controls} />);
  await begin();
  const film = films()[0] as HTMLVideoElement;
  Object.defineProperties(film, {
    videoWidth: { value: 720 },
    videoHeight: { value: 1280 },
    duration: { value: 60 },
  });
  await act(async () => void fireEvent.loadedMetadata(film));
  expect(screen.queryAllByRole('slider')).toHaveLength(sliders);
  expect(film.closest<HTMLElement>('[style*="width"]')?.style.width).toBe('270px'); // 480 high
});
