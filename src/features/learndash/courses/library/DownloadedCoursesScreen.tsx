/*
 * Lists the courses that useDownloadedCourses returns and opens the tapped one through
 * useCourseOpener. Each record is turned into a view model and drawn by ListItemCourse, the same
 * row that the online lists can use. Nothing is requested or paged here, so the list is as long as
 * what the hook gives.
 */
import { FlatList, StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useDownloadedCourses } from '@/kits/courses/downloads';
import { useLearnDashLabels } from '@/kits/courses/labels';
import { useCourseOpener } from '@/kits/courses/useCourseOpener';
import type { ListScreenProps } from '@/kits/lists/types';
import { useTheme } from '@/store/useTheme';
import { backButtonProfile } from '@/ui/buttons/backButtonProfile';
import { BarTitle } from '@/ui/header/BarTitle';
import { Header } from '@/ui/header/Header';
import { AppActivityIndicator } from '@/ui/loaders/AppActivityIndicator';
import { EmptyList } from '@/ui/loaders/EmptyList';

import { courseToViewModel } from '../courseViewModel';
import { ListItemCourse } from '../list/ListItemCourse';

interface Props extends ListScreenProps {
  /**
   * The params may be missing altogether; the back button then shows the common label.
   */
  route: ListScreenProps['route'] & { params?: { backLabel?: string } };
}

const icon = { fontIconName: 'cloud-times', weight: 400 };

/**
 * Merges this route into the shared RouteParams interface. The key has to match the name that
 * MyLibraryScreen passes to navigateAction.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    DownloadedCoursesScreen: { backLabel?: string };
  }
}

/** Courses that are kept on the phone. They open without a connection, too. */
export function DownloadedCoursesScreen({ navigation, route }: Props) {
  const { global, colors } = useTheme();
  // isLoading steers two parts of the list. While it is true the spinner stands in the header and
  // the empty element is null, so a list that is merely not read yet is not announced as empty;
  // once it is false the two change places.
  const { courses, isLoading } = useDownloadedCourses();
  const { labels } = useLearnDashLabels();
  const open = useCourseOpener(navigation);
  return (
    <View style={global.container}>
      <Header
        global={global}
        style={global.headerBorder}
        headerBgColor={colors.headerBg}
        headerLeft={backButtonProfile({
          navigation,
          global,
          name: route.params?.backLabel ?? t('common:back'),
        })}
        headerTitle={<BarTitle>{t('library:downloaded')}</BarTitle>}
      />
      <FlatList
        data={courses}
        keyExtractor={({ id }) => String(id)}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.list}
        ListHeaderComponent={isLoading ? <AppActivityIndicator colors={colors} size="small" /> : null}
        ListEmptyComponent={
          isLoading ? null : <EmptyList global={global} emptyText={{ icon, title: t('library:emptyText') }} />
        }
        renderItem={({ item }) => (
          <ListItemCourse
            viewModel={courseToViewModel(item, { onClick: ({ id }) => open(id) })}
            labels={labels}
            global={global}
            colors={colors}
          />
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({ list: { paddingTop: 16 } });
