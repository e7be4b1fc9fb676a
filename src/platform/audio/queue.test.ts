/*
 * Runs the queue with a fake player that notes what it is asked to do, while the test itself
 * raises the end of each track.
 */
import { createTracks, type PlayerEvents } from './queue';
import type { Track } from './types';

const track = (id: string): Track => ({ id, url: `https://club.example/${id}.mp3`, title: id, artist: '' });

test('tracks follow each other, and the last one begins anew', async () => {
  const heard: string[] = [];
  let on: PlayerEvents = {};
  const tracks = createTracks((source, events) => {
    on = events;
    // The character before `.mp3` is the track's id: `slice(-5, -4)` of an address ending in
    // `a.mp3` gives `a`.
    const note = (what: string) => () => void heard.push(`${what} ${source.uri.slice(-5, -4)}`);
    return {
      play: note('play'),
      pause: note('pause'),
      seek: note('seek'),
      release: note('release'),
      setRate() {},
      setVolume() {},
      showOnLockScreen() {},
    };
  });
  const states: unknown[] = [];
  await tracks.setUp(({ state, nextTrack }) => void states.push(state ?? nextTrack));
  await tracks.add([track('a'), track('b')]);
  tracks.play();
  on.end?.();
  // No track follows b, so the queue stops; the first `play` after that seeks to the start, the
  // second doesn't.
  on.end?.();
  tracks.play();
  tracks.play();
  expect(heard).toEqual(['play a', 'release a', 'play b', 'seek b', 'play b', 'play b']);
  expect(states).toEqual(['a', 'b', 'stopped']);
});
