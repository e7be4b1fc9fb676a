/*
 * Draws one attached document or folder as a bordered row: an icon, the name, and a line with size
 * and kind. While there is no name, a spinner takes the place of the texts. It keeps no state;
 * everything is worked out from the view model, and the press is left to the caller.
 */
import { ActivityIndicator, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { siteSizeText } from '@/config/languages/wording';
import { FontWeights } from '@/config/theme/fontWeights';
import { dotted } from '@/config/theme/rtl';
import { getIcon } from '@/kits/files/documentIcons';
import { useTheme } from '@/store/useTheme';
import type { DocumentViewModel } from '@/store/viewModels/media';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

import { displayName } from '../names';

interface Props {
  viewModel: DocumentViewModel;
  onPress(): void;
  pressDisabled?: boolean; // while its message is on the way
  style?: StyleProp<ViewStyle>;
}

/** A document or folder within a post, a message or a discussion. */
export function EmbeddedDocumentItem({ viewModel, onPress, pressDisabled = false, style }: Props) {
  const { global, colors } = useTheme();
  const { type, title, filename, extension, extension_description: kind, size } = viewModel;
  const name = displayName(viewModel);
  // A folder needs a title and a document a filename. Until then the row is disabled, even if it
  // already shows some name.
  const isComplete = Boolean(type === 'folder' ? title : filename);
  // Without a name the icon is asked for with undefined, just as for a document that has no
  // extension.
  const icon = getIcon(name ? (type === 'folder' ? '' : extension || undefined) : undefined);
  // The site's description of the kind goes first; without one, the extension pdf is shown as PDF.
  const meta = dotted([size && siteSizeText(size), kind || extension?.toUpperCase()]);
  return (
    <AppTouchableOpacity
      accessibilityLabel={[name, meta].join(', ')}
      disabled={pressDisabled || !isComplete}
      onPress={onPress}
      style={[styles.box, { borderColor: colors.borderColor }, style]}
    >
      <Icon icon={icon} size={34} tintColor={colors.textIconColor} />
      {name ? (
        <View style={styles.texts}>
          <Text numberOfLines={1} style={[global.text, styles.name]}>
            {name}
          </Text>
          <Text numberOfLines={1} style={global.documentMeta}>
            {meta}
          </Text>
        </View>
      ) : (
        <ActivityIndicator size="small" color={colors.borderColor} />
      )}
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 60,
    marginTop: 6,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 10,
  },
  texts: { flex: 1, gap: 2 },
  name: { fontWeight: FontWeights.semiBold },
});
