/*
 * Draws a document or folder as one row of a list: icon, name, a group name where it helps, a line
 * with owner and date, and for a folder its count and an arrow. `DocumentIcon` is exported for use
 * by itself too and takes its size from the caller. Neither keeps state; the length allowed for a
 * document's name follows the window's width.
 */
import { StyleSheet, View } from 'react-native';

import { cleanSvg } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import { dotted } from '@/config/theme/rtl';
import { useWindow } from '@/config/theme/windowSize';
import { getIcon } from '@/kits/files/documentIcons';
import { useTheme } from '@/store/useTheme';
import type { DocumentViewModel } from '@/store/viewModels/media';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { BubbleIcon } from '@/ui/filters/BubbleIcon';
import { Icon } from '@/ui/icons/Icon';
import { SvgDrawing } from '@/ui/icons/SvgDrawing';
import { RowLine } from '@/ui/lists/RowLine';
import { ShortText } from '@/ui/ShortText';

import { displayName, nameLength, truncate } from '../names';

/**
 * Together with `gap` this gives the inset of the dividing line, 34 + 14 = 48, which is where the
 * texts begin after the icon. Change the constants and both move along.
 */
const iconSize = 34;
const gap = 14;

interface IconProps {
  document: Pick<DocumentViewModel, 'type' | 'extension' | 'svgIcon'>;
  size: number;
}

/** The site's own drawing, else the one for its kind. */
export function DocumentIcon({ document, size }: IconProps) {
  const { colors } = useTheme();
  const { type, extension, svgIcon } = document;
  // Text without an svg tag can't be drawn and falls through to the icon by extension. The fill is
  // put on the outermost tag only, as `replace` with a string changes the first match; shapes with
  // no fill of their own then take the theme's colour.
  if (svgIcon?.includes('<svg'))
    return (
      <SvgDrawing
        text={cleanSvg(svgIcon).replace('<svg', '<svg fill="currentColor"')}
        width={size}
        height={size}
        color={colors.textIconColor}
      />
    );
  const icon = getIcon(type === 'folder' ? '' : extension || undefined);
  return <Icon icon={icon} size={size} tintColor={colors.textIconColor} />;
}

interface Props {
  viewModel: DocumentViewModel;
  formatDateFunc(date: string): string;
  /**
   * True hides the group's name, which otherwise shows when the item has both a group id and a
   * name for it.
   */
  isGroup?: boolean;
  onPress(): void;
}

/** A document or a folder in a list. */
export function DocumentItem({ viewModel, formatDateFunc, isGroup, onPress }: Props) {
  const { global, colors } = useTheme();
  // Applies to documents only; a folder's name goes whole to `ShortText`, which keeps it to one
  // line.
  const length = useWindow(({ width }) => nameLength(width));
  // `displayName` is renamed so that it doesn't hide the imported function, which is called below
  // for the item's own name.
  const { type, groupId, groupName, displayName: owner, dateModified, count } = viewModel;
  const isFolder = type === 'folder';
  const name = displayName(viewModel);
  // The date is tested first, so that `formatDateFunc` is never called without one.
  const meta = dotted([owner, dateModified && formatDateFunc(dateModified)]);
  return (
    <AppTouchableOpacity
      role="button"
      accessibilityLabel={[name, meta].join(', ')}
      onPress={onPress}
      style={styles.row}
    >
      <DocumentIcon document={viewModel} size={iconSize} />
      <View style={styles.texts}>
        <ShortText lines={1} style={isFolder ? global.folderTitle : global.documentTitle}>
          {isFolder ? name : truncate(name, length)}
        </ShortText>
        {groupId && groupName && !isGroup ? (
          <ShortText lines={1} style={global.documentMeta}>
            {groupName}
          </ShortText>
        ) : null}
        <ShortText lines={1} style={global.documentMeta}>
          {meta}
        </ShortText>
      </View>
      {isFolder ? (
        <>
          <BubbleIcon text={count} />
          <Icon fontIconName="angle-right" weight={400} size={20} tintColor={colors.textIconColor} />
        </>
      ) : null}
      <RowLine inset={iconSize + gap} />
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap,
    minHeight: 68,
    paddingVertical: 12,
    paddingHorizontal: GUTTER,
  },
  texts: { flex: 1, gap: 2 },
});
