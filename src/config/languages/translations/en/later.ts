import { account } from './account';
import { blog } from './blog';
import { composer } from './composer';
import { courses } from './courses';
import { documents } from './documents';
import { forums } from './forums';
import { groups } from './groups';
import { groupScreen } from './groupScreen';
import { home } from './home';
import { media } from './media';
import { memberpress } from './memberpress';
import { members } from './members';
import { messages } from './messages';
import { moderation } from './moderation';
import { notifications } from './notifications';
import { purchases } from './purchases';
import { quizzes } from './quizzes';
import { reports } from './reports';
import { settings } from './settings';
import { study } from './study';
import { tutor } from './tutor';

/** What the screens behind the first ones say. */
export const later = {
  ...account,
  ...blog,
  ...composer,
  ...courses,
  ...documents,
  ...forums,
  ...groups,
  ...groupScreen,
  ...home,
  ...media,
  ...memberpress,
  ...members,
  ...messages,
  ...moderation,
  ...notifications,
  ...purchases,
  ...quizzes,
  ...reports,
  ...settings,
  ...study,
  ...tutor,
};
