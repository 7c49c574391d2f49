export type { Receipt } from './document-uploads';
export { documentsPage } from './documents-page';
export { DocumentsProvider } from './documents-provider';
