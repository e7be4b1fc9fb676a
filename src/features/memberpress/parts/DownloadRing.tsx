/*
 * Draws a small ring, turning per cent into a fraction: 50 becomes 0.5.
 */
import { ProgressRing } from '@/ui/ProgressRing';

export const DownloadRing = ({ progress, color }: { progress: number; color: string }) => (
  <ProgressRing
    size={24}
    thickness={3}
    progress={progress / 100}
    color={color}
    unfilledColor="rgba(0, 0, 0, 0.24)"
  />
);
