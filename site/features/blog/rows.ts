export type PostRow = {
  id: number;
  slug: string;
  author: number;
  title: string;
  text: string; // HTML
  picture: string; // empty: none
  category: string;
  date: string;
};

declare module '../../core/types' {
  interface Tables {
    posts: PostRow;
  }
}
