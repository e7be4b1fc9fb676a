/*
 * Shows a bookmark button inside AuthWrapper and dispatches courseWishlist with the course's id
 * when it is pressed. The button keeps no state of its own: its mark follows item.isWhishted and
 * changes when a new view model comes in. Both states take the header's icon colour.
 */
import { BookmarkButton } from '@/kits/blog/BookmarkButton';
import { useAppDispatch } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';

import { courseWishlist } from '../data/courseActions';
import type { TutorCourseViewModel } from '../model/courseViewModel';
import type { CourseNavigation } from './types';

interface Props {
  item: TutorCourseViewModel;
  navigation: CourseNavigation;
}

/** Keeps the course on the member's list of wishes. */
export function WishListButton({ item, navigation }: Props) {
  const dispatch = useAppDispatch();
  const { colors } = useTheme();
  return (
    <AuthWrapper>
      <BookmarkButton
        item={item}
        is_bookmarked={item.isWhishted}
        onPress={() => void dispatch(courseWishlist(item.id))}
        navigation={navigation}
        activeColor={colors.headerIconColor}
        inActiveColor={colors.headerIconColor}
      />
    </AuthWrapper>
  );
}
