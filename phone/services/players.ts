/*
 * Stands in for the native players of expo-audio and expo-video: nothing is decoded, and a player
 * is a few fields plus the events that report them. Constructing one adds it to a set that `open`
 * and `running` read, and releasing it takes it out. Each event goes through `say`, which copies
 * the value into the script's engine first. No clock moves `currentTime`: it changes by seeking
 * and replaying.
 */
import { type Scope, taken } from '../engine';
import { SharedObject } from '../expo';
import type { Inside, Native } from '../inside';

const length = 180; // s

/** Sound and films. A player sounds until it is paused or released: taking it out of a list doesn't silence it. */
export function players(inside: Inside, tellView: (tag: number, event: string) => void) {
  // Keeps the order of construction, which is also the order in `open` and `running`.
  const all = new Set<Player>();

  abstract class Player extends SharedObject {
    playing = false;
    muted = false;
    loop = false;
    volume = 1;
    playbackRate = 1;
    currentTime = 0;
    duration = 0;
    readonly source: Scope | null;

    constructor(source: Scope | null) {
      super();
      this.source = taken(source);
      all.add(this);
    }
    say(event: string, value: unknown) {
      this.emit(event, inside.engine.copy(value));
    }
    abstract tell(): void;
    play() {
      this.playing = true;
      // `tell` reads the fields when it runs, so a pause that comes before then makes both reports
      // say paused.
      inside.later(() => this.tell());
    }
    pause() {
      this.playing = false;
      inside.later(() => this.tell());
    }
    setPlaybackRate(rate: number) {
      this.playbackRate = rate;
    }
    /**
     * Clears `playing` too, since someone may still hold the player from an earlier `open`. No
     * event is sent.
     */
    override release() {
      this.playing = false;
      all.delete(this);
    }
  }

  class AudioPlayer extends Player {
    constructor(source: Scope | null) {
      super(source);
      // Until this has run `duration` is 0, and a status told meanwhile, after `play` for
      // instance, says `isLoaded: false`; afterwards 180 > 0 makes it true.
      inside.later(() => {
        this.duration = length;
        this.tell();
      }, 20);
    }
    tell() {
      const { playing, currentTime, duration } = this;
      const status = { playing, currentTime, duration, isLoaded: duration > 0, didJustFinish: false };
      this.say('playbackStatusUpdate', status);
    }
    async seekTo(seconds: number) {
      this.currentTime = seconds;
      this.tell();
    }
    replace() {}
    remove() {}
    setActiveForLockScreen() {}
    updateLockScreenMetadata() {}
    clearLockScreenControls() {}
    setAudioSamplingEnabled() {}
  }

  class VideoPlayer extends Player {
    status = 'idle';
    constructor(source: Scope | null) {
      super(source);
      // The field initialiser has run by now, so the first change goes from idle to loading and
      // the next from loading to readyToPlay.
      this.setStatus('loading');
      inside.later(() => {
        this.duration = length;
        const track = { size: { width: 640, height: 360 } };
        this.say('sourceLoad', { duration: length, availableVideoTracks: [track] });
        this.setStatus('readyToPlay');
      }, 20);
    }
    private setStatus(status: string) {
      const oldStatus = this.status;
      this.status = status;
      this.say('statusChange', { status, oldStatus });
    }
    tell() {
      this.say('playingChange', { isPlaying: this.playing });
    }
    replace() {}
    async replaceAsync() {}
    /**
     * Sends no event, unlike `seekTo` of the audio player.
     */
    seekBy(seconds: number) {
      this.currentTime += seconds;
    }
    replay() {
      this.currentTime = 0;
    }
  }

  const expo: Record<string, Native> = {
    ExpoAudio: {
      AudioPlayer,
      setAudioModeAsync: async () => {},
      setIsAudioActiveAsync: async () => {},
    },
    ExpoVideo: {
      VideoPlayer,
      isPictureInPictureSupported: () => false,
      view: {
        // A method rather than an arrow function, because the view arrives as `this`.
        async enterFullscreen(this: { nativeTag: number }) {
          tellView(this.nativeTag, 'topFullscreenEnter');
        },
        async exitFullscreen(this: { nativeTag: number }) {
          tellView(this.nativeTag, 'topFullscreenExit');
        },
      },
    },
    ExpoVideoThumbnails: {
      getThumbnail: async () => ({ uri: `file://${inside.disk.cache}/still.jpg`, width: 640, height: 360 }),
    },
  };
  return {
    modules: {} as Record<string, Native>,
    expo,
    /** Those that the script has not let go: a phone has room for some forty. */
    get open() {
      return Array.from(all);
    },
    /** What can be heard or seen running now. */
    get running() {
      return Array.from(all).filter(({ playing }) => playing);
    },
  };
}
