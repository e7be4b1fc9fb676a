/*
 * The common frame of the side pages of a course: a header with a back button named after the
 * course, then a scrolling column with the title, an optional action beside it and the children.
 * It holds no state; callers pass all texts and contents, and the theme gives the colours. While
 * isLoading is set, a small indicator appears in the header and the content stays visible.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { backButtonProfile } from '@/ui/buttons/backButtonProfile';
import { Header } from '@/ui/header/Header';
import { AppActivityIndicator } from '@/ui/loaders/AppActivityIndicator';

interface Props {
  navigation: { goBack(): void };
  backLabel: string; // the course
  title: string;
  titleAction?: ReactNode; // beside the title
  isLoading?: boolean; // a link is being looked up
  children?: ReactNode;
}

/** A part of a course on a page of its own. */
export function SidePage({ navigation, backLabel, title, titleAction, isLoading, children }: Props) {
  const { global, colors } = useTheme();
  return (
    <View style={[global.container, { backgroundColor: colors.coursesBg }]}>
      <Header
        global={global}
        headerBgColor={colors.headerBg}
        headerLeft={backButtonProfile({ navigation, global, name: backLabel, textMaxWidth: 200 })}
        headerRight={
          isLoading ? (
            <AppActivityIndicator colors={colors} size="small" color={colors.headerIconColor} />
          ) : null
        }
      />
      <ScrollView contentContainerStyle={styles.page}>
        <View style={styles.head}>
          <Text role="heading" style={[global.iosStyleScreenTitle, styles.title]}>
            {title}
          </Text>
          {titleAction}
        </View>
        {children}
      </ScrollView>
    </View>
  );
}

/**
 * The column fills a phone and stops at 720 in the centre of wider screens. The title takes the
 * free width, which keeps titleAction at the end of the line.
 */
const styles = StyleSheet.create({
  page: { padding: GUTTER, width: '100%', maxWidth: 720, alignSelf: 'center' },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 16 },
  title: { flex: 1 },
});
