import { StyleSheet, Text, View } from 'react-native';

import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { beforeNext } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import { navigateAction } from '@/navigation/navigateAction';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';

import type { MpCourseViewModel } from '../data/viewModels';
import { Bars } from '../parts/Bars';
import { CourseProgress } from '../parts/CourseProgress';
import type { CourseNavigation } from './types';

interface Props {
  courseVM: MpCourseViewModel;
  loading: boolean;
  navigation: CourseNavigation;
}

const categoryBar = [[['30%', 20]]] as const;
const progressBars = [[['80%', 15]], [['100%', 8]]] as const;
const unknownCourse = [...categoryBar, [['70%', 30]], ...progressBars] as const;

function Categories({ courseVM, loading, navigation }: Props) {
  const { categories } = courseVM;
  const { global } = useTheme();
  if (categories.length === 0) return loading ? <Bars rows={categoryBar} /> : null;
  const open = (title: string) =>
    navigation.dispatch(
      navigateAction({
        name: 'CoursesCategorySingleScreen',
        params: { title, categoryId: title.toLowerCase() },
      }),
    );
  return (
    <View style={styles.categories}>
      {categories.map(({ name }, index) => {
        const title = decodeHtmlEntities(name);
        return (
          <AppTouchableOpacity
            key={name}
            accessibilityLabel={title}
            onPress={() => open(title)}
            style={styles.category}
          >
            <Text style={global.link}>{index < categories.length - 1 ? beforeNext(title) : title}</Text>
          </AppTouchableOpacity>
        );
      })}
    </View>
  );
}

/** The course in short: its picture, what it belongs to, its name, and how far the member is. */
export function CourseHeader(props: Props) {
  const { courseVM } = props;
  const { id, hasAccess, featuredUrl, categories } = courseVM;
  const { global, colors } = useTheme();
  const isTreeLoaded = useAppSelector(({ mplms }) => mplms.singleCourse.courseTreeLoaded.has(String(id)));
  const isTreeLoading = useAppSelector(({ mplms }) => mplms.singleCourse.courseTreeLoading.has(String(id)));
  if (!id)
    return (
      <View style={styles.frame}>
        <Bars rows={unknownCourse} />
      </View>
    );
  return (
    <View style={{ backgroundColor: colors.bodyFrontBg }}>
      {featuredUrl ? (
        <AppImage source={{ uri: featuredUrl }} resizeMode="cover" style={styles.picture} />
      ) : null}
      <View style={styles.frame}>
        <Categories {...props} />
        <View style={[styles.title, categories.length === 0 && styles.apart]}>
          {hasAccess ? null : (
            <Icon fontIconName="lock" weight={300} size={18} tintColor={colors.textColor} />
          )}
          <Text role="heading" style={[global.bigTitle, styles.name]}>
            {decodeHtmlEntities(courseVM.title)}
          </Text>
        </View>
        {hasAccess && isTreeLoading && !isTreeLoaded ? <Bars rows={progressBars} /> : null}
        {hasAccess && (isTreeLoaded || !isTreeLoading) ? (
          <CourseProgress courseVM={courseVM} showText barHeight={6} showPercent={false} />
        ) : null}
        {hasAccess ? null : <Text style={[global.itemMeta, styles.apart]}>{t('course:enrollMessage')}</Text>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  picture: { width: '100%', aspectRatio: 16 / 9 },
  frame: { padding: GUTTER },
  categories: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 4, marginVertical: -8 },
  category: { minHeight: 44, justifyContent: 'center' },
  title: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 8 },
  name: { flexShrink: 1 },
  apart: { marginTop: GUTTER / 2 },
});
