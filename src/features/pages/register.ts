/*
 * Connects pages and directories to the app by handing screens, blocks, reducers, epics and
 * storage transforms to the shared registries. The page screen, the course cards and the epics sit
 * behind dynamic imports, while the reducers and the transform are imported directly. Nothing is
 * connected until register() is called.
 */
import { concatNativeContent } from '@/content/nativeContent';
import { setAppPage } from '@/frame/access/AccessPageScreen';
import { blockData, persistorTransform } from '@/kits/blocks/data/blockData';
import {
  blockLoadableDataCache,
  blockLoadableDataError,
  blockLoadableDataLoading,
} from '@/kits/blocks/data/widgetData';
import { registerBlocks } from '@/kits/blocks/registeredBlocks';
import { lazyPart, lazyScreen } from '@/navigation/lazyScreen';
import { registerLinkContent } from '@/navigation/links/epics';
import { registerScreens } from '@/navigation/screenRegistry';
import { isAction } from '@/store/actions';
import { registerEpics } from '@/store/epicMap';
import { lazyEpics } from '@/store/lazyEpics';
import { registerPersistorTransforms } from '@/store/persistence/transforms';
import { registerReducers } from '@/store/reducerMap';

const AppPage = lazyScreen(async () => ({ default: (await import('./screens/AppPage')).AppPage }));

/**
 * One part serves three block types, so a change to it affects the cards of all of them.
 */
const courses = lazyPart(
  async () => (await import('@/kits/courses/cards/CoursesBlocksComponent')).CoursesBlocksComponent,
);

export function register() {
  registerScreens({ BlockScreen: AppPage });
  registerBlocks({ 'fxapp/courses': courses, 'fxapp/tutor-courses': courses, 'fxapp/mp-courses': courses });
  setAppPage(AppPage as Parameters<typeof setAppPage>[0]);
  registerReducers({
    blockData,
    blockLoadableDataCache,
    blockLoadableDataError,
    blockLoadableDataLoading,
  });
  registerPersistorTransforms({ blockData: persistorTransform });
  // The isAction check narrows the type, without which data.content couldn't be read.
  registerLinkContent('BLOCK_DATA_REQUEST_SUCCESS', action =>
    isAction(action, 'BLOCK_DATA_REQUEST_SUCCESS') ? concatNativeContent(action.data.content) : '',
  );
  // Each key repeats the name of an export of the imported module, and each value names the
  // actions that this epic reacts to. Renaming directoryblockList or changing its trigger
  // therefore has to happen here and in directoryEpics alike.
  registerEpics({
    ...lazyEpics(() => import('@/kits/blocks/data/pageEpic'), { blockDataRequest: 'BLOCK_DATA_REQUEST' }),
    ...lazyEpics(() => import('./directory/directoryEpics'), {
      directoryblockList: 'DIRECTORY_BLOCK_REQUEST',
      directoryblockFilter: 'DIRECTORY_BLOCK_FILTER_REQUEST',
    }),
    ...lazyEpics(() => import('@/kits/blocks/data/widgetLoader'), {
      loadBlockContent: [
        'BLOCK_DATA_REQUEST_SUCCESS',
        'GROUP_BLOCK_CONTENT_DATA_REQUEST',
        'BLOCK_CONTENT_DATA_REQUEST',
      ],
    }),
  });
}
