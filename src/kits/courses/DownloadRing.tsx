import { useTheme } from '@/store/useTheme';
import { ProgressRing } from '@/ui/ProgressRing';

interface Props {
  progress: number; // per cent
  color: string;
  size?: number;
  thickness?: number;
}

/** In place of the button of a file that is on its way. */
export const DownloadRing = ({ progress, color, size = 24, thickness = 3 }: Props) => (
  <ProgressRing
    size={size}
    thickness={thickness}
    progress={progress / 100}
    color={color}
    unfilledColor={useTheme().colors.markedGround}
  />
);
