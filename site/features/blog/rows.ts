import type { BlockRecord } from '@/records/pages';

export type Closing = 'app_page' | 'iap_products' | 'iap_product'; // where a closed post sends the member

export type PostRow = {
  id: number;
  slug: string;
  author: number; // 0: somebody without an account
  guest?: string; // their name
  title: string;
  text: string; // HTML
  blocks?: BlockRecord[]; // without them the app shows the site's own page
  picture: string; // empty: none
  categories: number[];
  isClosed: boolean; // to comments
  closing?: Closing;
  date: string;
};

export type CategoryRow = { id: number; name: string; slug: string };

export type BlogCommentRow = {
  id: number;
  post: number;
  parent: number; // 0: of the post itself
  author: number;
  text: string;
  date: string;
};

export type BookmarkRow = { id: number; member: number; item: number; type: string; date: string };

declare module '../../core/types' {
  interface Tables {
    posts: PostRow;
    categories: CategoryRow;
    blogComments: BlogCommentRow;
    bookmarks: BookmarkRow;
  }
}
