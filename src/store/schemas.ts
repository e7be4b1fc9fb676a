import { schema } from 'normalizr';

import type { Id } from '@/common/records';

type Row = { id: Id };
type DocumentRow = Row & { type?: string };

const one = (name: string, idAttribute?: string) => new schema.Entity(name, {}, { idAttribute });
const listOf = (name: string, idAttribute?: string) => [one(name, idAttribute)];

/** Folders and documents share a table and may have equal ids: a folder 12 is filed as f12. */
export const documentKey = ({ type, id }: DocumentRow) => `${type?.charAt(0) ?? ''}${id}`;
export const document = new schema.Entity('document', {}, { idAttribute: documentKey });
export const documents = [document];

export const blog = one('post');
export const blogs = [blog];

/** Replies at any depth lie in one table; each record lists the ids of its direct replies. */
const reply = new schema.Entity<Row>('children');
reply.define({ children: [reply] });
export const blogComment = new schema.Entity('blogComments', { children: [reply] });
export const blogComments = [blogComment];

export const message = one('messages');
export const messages = [message];
export const member = one('members');
export const members = [member];
export const group = one('groups');
export const groups = [group];
export const activity = one('activities');
export const activities = [activity];
export const comment = one('comments');
/** Beside its comments the answer has fields of its own, which stay. */
export const comments = { comments: [comment] };

export const topics = listOf('topics');
export const replies = listOf('replies');
export const forums = listOf('forums');
export const courses = listOf('courses');
export const tutorCourses = listOf('courses');
export const photos = listOf('photos');
export const albums = listOf('albums');
export const courseCategories = listOf('courseCategories');
export const users = listOf('users');
export const notifications = listOf('notifications');
export const resources = listOf('resources', 'url');
export const directoryBlocks = listOf('directoryBlock');
