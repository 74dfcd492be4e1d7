/** The content of the local services, read without a request: `file('courses/<id>.json')`. */
export { openLibrary as openContent } from '../../services/content/library.ts';
