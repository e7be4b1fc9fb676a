import type { ComponentType, ReactNode } from 'react';

import type { ThemeColors } from '@/config/theme/globalStyle';
import type { ScreenNavigation } from '@/navigation/types';
import type { BackButtonOptions } from '@/ui/buttons/backButton';

import { field, filter, hookApi, type Render, type Slot, slot, step } from '../define';

type Headers = Readonly<Record<string, string>>;
type WidgetIcon = Render<{ colors: ThemeColors }>;

/** Parts that many screens share. */
export const createScreenHooksApi = () =>
  hookApi(
    {
      versionControlIconRenderer: step<() => ReactNode>(),
      socialLoginButtonsOrder: field<readonly string[]>(['apple', 'twitter', 'facebook', 'google']),
      /** Draws courses, lessons and quizzes as blocks also where the site has only their HTML. */
      forceShowBlocks: false,
      customMoreScreenRenderer: slot<'onMenuItemPress sections user'>(),
      ProgressCircleComponent: slot(),
      /** Headers for pages of the member's own site inside the app's. */
      buildEmbedUrlHeaders:
        filter<(headers: Headers, siteUrl: string, embedUrl: string, token: string) => Headers>(),
      /** Last properties of the app's video player. */
      videoPlayerModalProps: (): object => ({}),
      assetFilter: (_asset: unknown, url: unknown) => url, // the app doesn't read it
    },
    {
      moreScreenShowProfile: true,
      courseSingleHideAdmin: false,
      BackButtonComponent: field<ComponentType<BackButtonOptions & { navigation: ScreenNavigation }> | null>(
        null,
      ),
      ProgressListItemComponent: slot(),
      ProgressBarComponent: slot(),
      /** From this number of courses on, their widget scrolls; without one from 3. */
      wrapperSwitchCountCoursesWidget: field<number | undefined>(undefined),
      musicController: field<unknown>(null), // the app doesn't read it

      // These have no setter: assign them.
      notificationsWidgetIconRenderer: step<WidgetIcon>(),
      usersWidgetIconRenderer: step<WidgetIcon>(),
      activitiesWidgetIconRenderer: step<WidgetIcon>(),
      coursesWidgetIconRenderer: field<WidgetIcon | undefined>(undefined),
      forumsWidgetIconRenderer: field<WidgetIcon | undefined>(undefined),
      DrawerButtonComponent: field<
        Slot<'navigation colors iconColor newNotificationsCount online'> | undefined
      >(undefined),
    },
    api => ({
      disableProfileInMoreScreen() {
        api.moreScreenShowProfile = false;
      },
      hideCourseSingleAdmin() {
        api.courseSingleHideAdmin = true;
      },
      setBackButtonRenderer(component: typeof api.BackButtonComponent) {
        api.BackButtonComponent = component;
      },
      setProgressListItemComponent: (component: typeof api.ProgressListItemComponent) =>
        (api.ProgressListItemComponent = component),
      setProgressBarComponent: (component: typeof api.ProgressBarComponent) =>
        (api.ProgressBarComponent = component),
      setWrapperSwitchCountCoursesWidget: (count: number) => (api.wrapperSwitchCountCoursesWidget = count),
      setMusicController: (controller: unknown) => (api.musicController = controller),
      addHomeScreenWidget(_id: unknown, _title: unknown, _component: unknown) {
        // Kept for customers' code of earlier versions.
      },
    }),
  );
