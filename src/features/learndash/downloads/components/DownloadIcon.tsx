import { t } from '@/config/languages/i18n';
import type { ThemeColors } from '@/config/theme/globalStyle';
import { IconButton } from '@/ui/buttons/IconButton';

import type { DownloadStatus } from '../types';

interface Props {
  status?: DownloadStatus;
  start(): void;
  cancel(): void;
  openOptions(): void;
  size: number;
  colors: ThemeColors;
  idleIconColor?: string;
  hitSlop?: number;
}

type Press = 'start' | 'cancel' | 'openOptions';

const idle = ['cloud-download', 'start', 'course:download'] as const;
const waiting = ['cloud-times', 'cancel', 'course:stopDownload'] as const;
const looks: Partial<
  Record<DownloadStatus, readonly [glyph: string, press: Press, label: string, color?: string]>
> = {
  Pending: waiting,
  Paused: waiting,
  Complete: ['cloud-check', 'openOptions', 'course:downloaded', '#1DB954'],
  Failed: ['cloud-exclamation', 'start', 'course:downloadAgain', '#F44336'],
};

/** The state of a course's download while nothing is being fetched. */
export function DownloadIcon(props: Props) {
  const { status, size, colors, idleIconColor, hitSlop } = props;
  const [fontIconName, press, label, color] = (status && looks[status]) ?? idle;
  return (
    <IconButton
      icon={{ fontIconName, weight: 400 }}
      accessibilityLabel={t(label)}
      pressHandler={props[press]}
      tintColor={color ?? idleIconColor ?? colors.textColor}
      style={{ width: size, height: size }}
      {...{ size, hitSlop }}
    />
  );
}
