import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { CoursePurchaseModal } from '@/kits/purchases/course/CoursePurchaseModal';
import { usePossibleToBuy } from '@/kits/purchases/course/usePossibleToBuy';
import type { SoldCourse } from '@/kits/purchases/data/courses';
import type { ScreenNavigation } from '@/navigation/types';
import { useTheme } from '@/store/useTheme';
import { backButton } from '@/ui/buttons/backButton';
import { Header } from '@/ui/header/Header';
import { CardModalBG } from '@/ui/modals/CardModalBG';
import { useModalBg, useScrollableModal } from '@/ui/sharedHooks/sharedHooks';

interface Page {
  possibleToBuy: boolean;
  buy(): void; // opens the products; nothing while there are none
  modalState: string;
  openModal(): void; // the page steps back below a card
  closeModal(): void;
}

interface Props {
  course: SoldCourse;
  navigation: ScreenNavigation & { goBack(): void };
  headerRight?: ReactNode;
  showHeaderRightAlways?: boolean; // also to guests
  above?: ReactNode; // over the whole screen
  children(page: Page): ReactNode;
}

/** What the course screens have in common: the way back, and the sheet in which the course is bought. */
export function CourseFrame({ course, navigation, above, children, ...right }: Props) {
  const { global, colors } = useTheme();
  const { cardModalBgState: modalState, openCardModalBg, closeCardModalBg } = useModalBg();
  const { modalRef, openModal } = useScrollableModal();
  const possibleToBuy = usePossibleToBuy(course);
  const buy = () => {
    if (!possibleToBuy) return;
    openCardModalBg();
    openModal();
  };
  return (
    <View style={styles.root}>
      <CardModalBG modalState={modalState} style={{ backgroundColor: colors.bodyFrontBg }}>
        <Header
          global={global}
          headerLeft={backButton({ navigation, headerColor: colors.headerIconColor })}
          {...right}
        />
        {children({
          possibleToBuy,
          buy,
          modalState,
          openModal: openCardModalBg,
          closeModal: closeCardModalBg,
        })}
      </CardModalBG>
      {above}
      <CoursePurchaseModal
        modalRef={modalRef}
        course={course}
        onOpen={openCardModalBg}
        onClose={closeCardModalBg}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  root: { flex: 1, backgroundColor: '#000000' }, // around the card that steps back
});
