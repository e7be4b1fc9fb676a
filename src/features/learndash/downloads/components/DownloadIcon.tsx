import { ICON_CONTRAST, readableOn } from '@/common/colors';
import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { ThemeColors } from '@/config/theme/globalStyle';
import { IconButton } from '@/ui/buttons/IconButton';
import type { GlyphName } from '@/ui/icons/glyphs/names';

import type { DownloadStatus } from '../types';

interface Props {
  status?: DownloadStatus;
  start(): void;
  cancel(): void;
  openOptions(): void;
  size: number;
  colors: ThemeColors;
  lightStyle?: boolean; // on a dark ground
  idleIconColor?: string; // of the bar's other icons, where it stands in one
  title?: string; // of the course, spoken
  hitSlop?: number;
}

type Press = 'start' | 'cancel' | 'openOptions';

const idle = ['cloud-download', 'start', 'course:download'] as const;
const waiting = ['cloud-times', 'cancel', 'course:stopDownload'] as const;
const looks: Partial<
  Record<
    DownloadStatus,
    readonly [glyph: GlyphName, press: Press, label: TextKey, color?: 'successColor' | 'warningColor']
  >
> = {
  Pending: waiting,
  Paused: waiting,
  Complete: ['cloud-check', 'openOptions', 'course:downloaded', 'successColor'],
  Failed: ['cloud-exclamation', 'start', 'course:downloadAgain', 'warningColor'],
};

/** The state of a course's download while nothing is being fetched. */
export function DownloadIcon(props: Props) {
  const { status, size, colors, lightStyle, idleIconColor, hitSlop, title } = props;
  const [fontIconName, press, label, color] = (status && looks[status]) ?? idle;
  const isOverPicture = lightStyle && !idleIconColor;
  const usual = idleIconColor ?? colors.textColor;
  const tint = isOverPicture ? colors.whiteColor : color ? colors[color] : usual;
  return (
    <IconButton
      icon={{ fontIconName, weight: 400 }}
      accessibilityLabel={[t(label), title].filter(Boolean).join(', ')}
      pressHandler={props[press]}
      tintColor={idleIconColor ? readableOn(tint, colors.headerBg, ICON_CONTRAST) : tint}
      style={{ width: size, height: size }}
      {...{ size, hitSlop }}
    />
  );
}
