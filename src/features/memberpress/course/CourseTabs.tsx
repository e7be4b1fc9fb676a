import { useMemo, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';
import type { SharedValue } from '@/platform/animation';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AnimatedTabs, type TabPageProps, type TabRecord } from '@/ui/tabs/AnimatedTabs';

import { CourseHeader } from './CourseHeader';
import { type TabKey, tabKeys } from './courseTabKeys';
import { Curriculum } from './CurriculumTab';
import { Grades } from './GradesTab';
import { CourseInfo } from './InfoTab';
import { Resources } from './ResourcesTab';
import type { CourseTabProps } from './types';

type Tab = TabRecord<CourseTabProps>;

const pages = {
  info: { title: 'course:overviewTab', render: (props: CourseTabProps) => <CourseInfo {...props} /> },
  curriculum: { title: 'course:curriculum', render: (props: CourseTabProps) => <Curriculum {...props} /> },
  resources: { title: 'course:resources', render: (props: CourseTabProps) => <Resources {...props} /> },
  grades: {
    title: 'course:grades',
    render: (props: CourseTabProps & TabPageProps) => <Grades {...props} />,
  },
} as const;

interface Props extends CourseTabProps {
  loading: boolean;
  firstTab?: TabKey;
  activeTabIndex: SharedValue<number>;
}

export function CourseTabs(props: Props) {
  const { courseVM, loading, navigation } = props;
  const { global, colors } = useTheme();
  const hasGrades = useAppSelector(({ mplms }) => mplms.settings.data?.active_addons?.gradebook === true);
  // They keep their places while the screen is open, also when the course is started meanwhile.
  const [first] = useState(() => tabKeys(courseVM.isCourseStarted, hasGrades));
  const isLate = hasGrades && !first.includes('grades'); // the site's settings may come after the course
  const tabs = useMemo(
    () =>
      [...first, ...(isLate ? ['grades' as const] : [])].map((key): Tab => ({
        ...pages[key],
        key,
        title: t(pages[key].title),
      })),
    [first, isLate],
  );
  const header = <CourseHeader {...{ courseVM, loading, navigation }} />;
  if (!courseVM.hasAccess)
    return (
      <ScrollView style={styles.fill}>
        {header}
        <CourseInfo {...props} />
      </ScrollView>
    );
  return (
    <AnimatedTabs {...props} tabs={tabs} colors={colors} globalStyles={global} renderHeader={() => header} />
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
