import { PixelRatio } from 'react-native';

import { formatDate } from '@/common/dates';
import { fromPhp, type Id } from '@/common/records';
import { titleTrim } from '@/common/text';
import type { Size } from '@/platform/types';
import type { AuthorRecord, CommentRecord, PictureVariant, PostRecord } from '@/records/blog';
import type { AssignmentRecord } from '@/records/learndash';

import { byRecord } from './byRecord';

interface Config {
  language: string;
}

/** Also the fields that assignments share with posts of the blog. */
type ArticleRecord = Partial<Omit<PostRecord, 'id'>> & { id?: Id };

const articleIcon = { fontIconName: 'article', weight: 300 };
const noBookmark = { is_bookmarked: false, bookmark_id: 0 };

const nameOf = (author: AuthorRecord | undefined) => author?.fullname || author?.display_name || author?.name;

type Pictured = Pick<ArticleRecord, 'featured_media' | '_embedded'>;
/** In place of a picture that isn't for everybody WordPress embeds its refusal. */
const pictureOf = ({ featured_media, _embedded }: Pictured) => {
  const picture = featured_media ? _embedded?.['wp:featuredmedia']?.[0] : undefined;
  return picture?.source_url ? picture : undefined;
};

/** Address of the smallest copy that fills a place, which is given in points; else of the original. */
export function smallestCovering(article: Pictured, place: Size): string | undefined {
  const picture = pictureOf(article);
  const density = PixelRatio.get();
  const fitting = Object.values(fromPhp(picture?.media_details?.sizes)).filter(
    copy => copy && copy.width >= place.width * density && copy.height >= place.height * density,
  ) as PictureVariant[];
  const [smallest] = fitting.sort((one, other) => one.width * one.height - other.width * other.height);
  return smallest?.source_url ?? picture?.source_url;
}

/** Of the original, where the site tells it. */
export function coverSize(article: Pictured): Size | undefined {
  const { width, height } = fromPhp(pictureOf(article)?.media_details);
  return width && height ? { width, height } : undefined;
}

/** `pattern`: how the language writes the date, "ll" with a short month, "LL" with a long one. */
function articleFields(article: ArticleRecord, language: string, pattern: 'll' | 'LL') {
  const author = article._embedded?.author?.[0];
  const picture = pictureOf(article);
  const day = article.date || article.date_gmt; // the day on which the site says that it came out
  return {
    link: article.link,
    title: article.title?.rendered ?? '',
    contentNative: article.content_native ?? '',
    content: article.content?.rendered ?? '',
    authorName: titleTrim(nameOf(author) || article.author_name),
    avatar: author?.avatar_urls?.[96] || author?.avatar?.full || '',
    date: day ? formatDate(language, false, pattern)(day) : '',
    commentCount: article.comments_count ?? 0,
    allowComments: article.comment_status === 'open',
    replies: article._embedded?.replies?.[0] ?? [],
    featuredImage: picture ? { uri: picture.source_url } : articleIcon,
  };
}

const convertPost = byRecord((post: Partial<PostRecord>, language: string) => {
  const picture = pictureOf(post);
  return {
    ...post,
    id: post.id ?? 0,
    ...articleFields(post, language, 'll'),
    app_bookmark: post.app_bookmark ?? noBookmark,
    coverImage: picture ? { uri: picture.source_url } : '',
    categoriesList: post._embedded?.['wp:term']?.[0]?.map(({ name }) => name) ?? [],
  };
});

export type BlogViewModel = ReturnType<typeof convertPost>;

export const blogToViewModel = (
  post: Partial<PostRecord> | null | undefined,
  config: Config,
): BlogViewModel => convertPost(post, config.language);

type AssignmentArticle = Partial<AssignmentRecord> & Omit<ArticleRecord, 'id'>;

const convertAssignment = byRecord((assignment: AssignmentArticle, language: string) => ({
  ...assignment,
  id: String(assignment.id ?? ''),
  ...articleFields(assignment, language, 'LL'),
}));

export type AssignmentViewModel = ReturnType<typeof convertAssignment>;

/** For customers' code. */
export const assignmentToViewModel = (
  assignment: AssignmentArticle | null | undefined,
  config: Config,
): AssignmentViewModel => convertAssignment(assignment, config.language);

/** A comment on a post, lesson, topic or assignment. Made anew each time, for "3 minutes ago" grows old. */
export function commentToViewModel(comment: CommentRecord, config: Config) {
  const author = comment._embedded?.author?.[0];
  return {
    ...comment,
    canDelete: comment.can_delete ?? false,
    canReport: comment.can_report ?? false,
    canReply: comment.can_reply ?? false,
    content: comment.content?.rendered ?? '',
    authorUrl: comment.author_url ?? '',
    date: comment.date_gmt ? formatDate(config.language)(comment.date_gmt) : '',
    userId: author?.id || comment.author || 0,
    authorName: titleTrim(comment.author_name || nameOf(author)),
  };
}

export type CommentViewModel = ReturnType<typeof commentToViewModel>;
