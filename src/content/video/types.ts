const states = ['LOADED', 'PLAYING', 'PAUSED', 'ENDED'] as const;
export type VideoState = (typeof states)[number];
export const isVideoState = (text: string): text is VideoState => states.some(state => state === text);

export interface AppVideoProps {
  url: string; // an address or an embed code
  width: number;
  id?: string; // among all players, of which one is heard at a time
  controls?: boolean; // true by default
  autoPlay?: boolean;
  loop?: boolean;
  muted?: boolean;
  poster?: string; // of a file
  onLoadStart?(): void;
  onLoadEnd?(): void;
  onPlay?(): void;
  videoCallback?(event: { nativeEvent: { data: VideoState } }): void; // each time the state changes
}
