/*
 * Checks which routes a build gets, which screen each of them draws, and what the main menu makes
 * of them. `buildWith` sets the feature flags and builds the main stack; screens are empty
 * components told apart by `displayName`. Registrations live in the registry's module, so the
 * tests share those made once at the start.
 */
import { FeatureManager } from '@/config/features';

import { buildMainMenuScreensMap } from './menu/menuScreens';
import { buildMainStackScreens, registerScreens, type Screen, setStandInScreen } from './screenRegistry';

const screenNamed = (name: string): Screen => Object.assign(() => null, { displayName: name });
const flags = {
  learnDash: 'getIsLearnDashEnabled',
  tutor: 'getIsTutorLMSEnabled',
  memberPress: 'getIsMemberPressEnabled',
  core: 'getIsCoreEnabled',
  platform: 'getIsPlatformEnabled',
} as const;
type Feature = keyof typeof flags;

/**
 * Sets all five flags at each call, so nothing stays switched on from an earlier build. The
 * builder asks `FeatureManager` anew each time and sees these values; `isLeftOut` uses references
 * taken at import and doesn't.
 */
function buildWith(...features: Feature[]) {
  for (const [feature, flag] of Object.entries(flags))
    jest.spyOn(FeatureManager, flag).mockReturnValue(features.includes(feature as Feature));
  return buildMainStackScreens({ optionsHomeLinks: 'home' });
}

/**
 * A missing route leaves undefined in its place, so results line up with the names.
 */
const named = (map: ReturnType<typeof buildWith>, ...names: string[]) =>
  names.map(name => map[name]?.screen.displayName);

beforeAll(() => {
  setStandInScreen(screenNamed('stand-in'));
  registerScreens({ CoursesScreen: screenNamed('LearnDash courses') }, 'learnDash');
  registerScreens(
    { CoursesScreen: screenNamed('MemberPress courses'), ProfileCourses: screenNamed('own courses') },
    'memberPress',
  );
  registerScreens({ BlogScreen: screenNamed('blog'), GroupPhotosScreen: screenNamed('photos') });
});

test.each<[Feature[], string[]]>([
  [[], []],
  [['core'], ['BlogScreen']],
  [
    ['core', 'platform'],
    ['BlogScreen', 'GroupsScreen'],
  ],
  [['learnDash'], ['QuizReview']],
  [
    ['learnDash', 'memberPress'],
    ['QuizReview', 'AssignmentSingleScreen'],
  ],
])('a build with %j has their routes, and no others', (features, routes) => {
  const built = buildWith(...features);
  // One route from each feature that no other feature has, so a shared name can't blur the result.
  const some = ['BlogScreen', 'GroupsScreen', 'QuizReview', 'TutorDashboardScreen', 'AssignmentSingleScreen'];
  expect(some.filter(name => name in built)).toEqual(routes);
});

test('the later course system wins the names that two share', () => {
  const routes = buildWith('learnDash', 'memberPress');
  // MemberPress is spread after LearnDash and replaces the shared names. Its MyLibraryScreen is a
  // second name of ProfileCourses, hence "own courses". QuizReview is LearnDash's alone and has no
  // registered screen.
  expect(named(routes, 'CoursesScreen', 'MyLibraryScreen', 'QuizReview')).toEqual([
    'MemberPress courses',
    'own courses',
    'stand-in',
  ]);
  expect(named(buildWith('learnDash'), 'CoursesScreen')).toEqual(['LearnDash courses']);
  const menu = buildMainMenuScreensMap(routes);
  expect(named(menu, 'courses_all', 'my_library', 'courses')).toEqual([
    'MemberPress courses',
    'own courses',
    'stand-in',
  ]);
});

test('routes of one screen, and their options', () => {
  const routes = buildWith('core', 'platform');
  expect(named(routes, 'BlogScreen', 'HomeBlogScreen', 'GroupPhotos')).toEqual(['blog', 'blog', 'photos']);
  // A starred name gets what `buildWith` passed for home links, while BlogScreen, the same screen,
  // gets no options at all.
  expect(routes.HomeBlogScreen?.options).toBe('home');
  expect(routes.ProfileXprofile?.options).toEqual({ headerShown: false });
  expect(routes.BlogScreen).not.toHaveProperty('options');
});

test('a screen under a name that nothing draws is refused', () => {
  // HomeBlogScreen is a route, but only the second name of its screen; registration takes the
  // first.
  expect(() => registerScreens({ HomeBlogScreen: screenNamed('blog') })).toThrow('HomeBlogScreen');
});

test("the menu's own names of routes; the member's own screens know it", () => {
  const menu = buildMainMenuScreensMap(buildWith('core', 'platform'));
  expect(menu.activity?.routeName).toBe('ActivityScreen');
  expect(menu.email_preferences?.routeName).toBe('EmailPreferencesScreen');
  expect(menu.fx_logged_in_photos).toMatchObject({
    routeName: 'ProfilePhotos',
    params: { isOwnAccount: true },
  });
  expect(buildMainMenuScreensMap(buildWith('core'))).not.toHaveProperty('groups');
});
