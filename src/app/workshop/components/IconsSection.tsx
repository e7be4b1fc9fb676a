/*
 * Shows a small set of icons in each variant, then some with colours and boxes of their own, and
 * on request the whole glyph list. Variants and glyph names come from shared lists, so a new entry
 * in either appears without a change here. The full list is mounted only while isAll is true,
 * which keeps the section light until someone asks for it.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { FXIconVariants } from '@/common/iconVariants';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { glyphNames } from '@/ui/icons/glyphs/names';
import { Icon } from '@/ui/icons/Icon';
import { MoreIcon } from '@/ui/icons/MoreIcon';
import { ReactionIcon } from '@/ui/icons/ReactionIcon';

import { Section } from './Section';

/**
 * as const keeps the names as literal types, so the compiler can check each against what
 * fontIconName accepts.
 */
const some = ['home', 'bell', 'comments', 'check', 'times', 'plus', 'user', 'heart'] as const;
/**
 * An image held in its own address, so the custom icon needs no file and no network. The encoding
 * escapes the angle brackets, quotes and spaces of the markup, which don't belong unescaped in a
 * URI.
 */
const drawing = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8"><circle cx="4" cy="4" r="4"/></svg>')}`;

/**
 * Gives each glyph a cell of the same width, 72, so that icons line up in columns however long
 * their names are.
 */
function AllGlyphs() {
  const { global, colors } = useTheme();
  return (
    <View style={styles.row}>
      {glyphNames.map(name => (
        <View key={name} style={styles.named}>
          <Icon fontIconName={name} tintColor={colors.headingsColor} />
          <Text style={[global.smallText, styles.name]}>{name}</Text>
        </View>
      ))}
    </View>
  );
}

export function IconsSection() {
  const { global, colors } = useTheme();
  const [isAll, setAll] = useState(false);
  return (
    <Section title="Icons">
      {Object.values(FXIconVariants).map(variant => (
        <View key={variant} style={styles.row}>
          {some.map(name => (
            <Icon key={name} fontIconName={name} fontIconVariant={variant} tintColor={colors.primaryColor} />
          ))}
          <Icon fontIconName="check" fontIconVariant={variant} size={14} />
        </View>
      ))}
      <View style={styles.row}>
        <Icon fontIconName="bookmark" size={36} tintColor={colors.primaryColor} foregroundColor="#ffd54a" />
        <MoreIcon icon={{ type: 'fenwix', id: 'users', color: 'default', style: 'lined' }} size={28} />
        <MoreIcon
          icon={{ type: 'custom', uri: drawing, color: '#3a6ee8', box_style: 'box' }}
          style={styles.tile}
        />
        <ReactionIcon
          icon={{ type: 'fx-icons', icon: 'thumbs-up', icon_color: '#3a6ee8' }}
          style={styles.disc}
        />
      </View>
      <AppButton
        global={global}
        isSecondary
        label={isAll ? 'Fewer icons' : 'All icons'}
        onPress={() => setAll(!isAll)}
      />
      {isAll ? <AllGlyphs /> : null}
    </Section>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10 },
  tile: { width: 32, height: 32 },
  disc: { width: 32, height: 32 },
  named: { width: 72, alignItems: 'center', gap: 4 },
  name: { textAlign: 'center', fontSize: 10 },
});
