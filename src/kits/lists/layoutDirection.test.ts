/*
 * Checks that the words beside the names decide the direction, that a sentence wholly inside a tag
 * is judged by itself, and that untagged text goes by its end.
 */
import { sentenceDirection } from './layoutDirection';

test.each([
  ['<a href="/ben">Ben Okafor</a> نشر تحديثًا في المجموعة <a href="/l">Lantern Night</a>', 'rtl'],
  ['<a href="/n">Greta-Annelie Sternberg ردّت</a>', 'rtl'],
  ['<strong>ليلى حداد</strong> invited you to the group Lantern Night', 'ltr'],
  ['ليلى posted an update', 'ltr'],
  ['<a>Ben</a> 🎉', 'ltr'],
])('in an English app %s runs %s', (sentence, writingDirection) =>
  expect(sentenceDirection(sentence)).toMatchObject({ writingDirection }),
);
