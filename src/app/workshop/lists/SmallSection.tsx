/*
 * Shows a search field, a sideways strip of words and a three-page pager in one section. The
 * search term goes only to the field and filters nothing here. The pager reports its position,
 * which is kept as state, and the button works out the next page from it and moves the pager
 * through its ref.
 */
import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { GradientScrollView } from '@/ui/lists/GradientScrollView';
import { Search } from '@/ui/lists/Search';
import { type SimplePagerHandle, SimpleViewPager } from '@/ui/lists/SimpleViewPager';

import { Section } from '../components/Section';

/**
 * Each word is also a React key, so duplicates would clash. The pager takes the first three, and
 * the 3 in the button's remainder must match that slice: from page 2, (2 + 1) % 3 leads back to 0.
 */
const words = ['Garden', 'Kitchen', 'Workshop', 'Library', 'Harbour', 'Market', 'Orchard', 'Station'];

export function SmallSection() {
  const { global, colors } = useTheme();
  const [term, setTerm] = useState('');
  const [page, setPage] = useState(0);
  // Null until the pager is mounted, hence the optional call in the button.
  const pager = useRef<SimplePagerHandle>(null);
  return (
    <Section title="Search, fading ends, pages">
      <Search searchTerm={term} setSearchTerm={setTerm} colors={colors} t={t} />
      <GradientScrollView color={colors.bodyFrontBg} scrollViewProps={{ horizontal: true }}>
        {words.map(word => (
          <Text key={word} style={[global.text, styles.word]}>
            {word}
          </Text>
        ))}
      </GradientScrollView>
      <SimpleViewPager ref={pager} onPageSelected={({ nativeEvent }) => setPage(nativeEvent.position)}>
        {words.slice(0, 3).map(word => (
          <View key={word}>
            <Text style={global.text}>{word}</Text>
          </View>
        ))}
      </SimpleViewPager>
      <AppButton
        global={global}
        isSecondary
        label="Next page"
        onPress={() => pager.current?.setPage((page + 1) % 3)}
      />
    </Section>
  );
}

const styles = StyleSheet.create({ word: { padding: 16 } });
