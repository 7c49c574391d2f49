/*
 * Checks how `documentsIn` turns a reply of the content service into documents: it matches files
 * to kinds by id, puts the host of the environment before each path, and skips what doesn't have
 * the expected shape. The small builders below make replies with just the fields that the schemas
 * ask for.
 */
import { expect, it } from 'vitest';
import { documentsIn } from './bond-papers';

const entry = (id: string, base: string) => ({
  relationships: { document_type: { data: { id } }, file: { data: { meta: { uri: { base } } } } },
});
const kind = (id: string, type = 'document_type') => ({
  type,
  id,
  attributes: { code: id, name: `The ${id}` },
});
/**
 * Only the first kind yields documents: the prospectus has no file, and the last entry shares the
 * id 'sheet' but is of another type. Were the type not checked, both sheets would come twice.
 */
const reply = {
  data: [entry('sheet', '/1.pdf'), entry('sheet', '/2.pdf')],
  included: [kind('sheet'), kind('prospectus'), kind('sheet', 'file')],
  meta: { DMZ: { uat: 'https://papers.example' } },
};

it('takes all documents that the content service has of a bond, and the first of its terms', () => {
  const urls = (code?: string) => documentsIn(reply, 'uat', code).map(({ url }) => url);
  expect(urls()).toEqual(['https://papers.example/1.pdf', 'https://papers.example/2.pdf']);
  expect(urls('Terms-Conditions')).toEqual(['https://papers.example/1.pdf']);
});

it('passes over what is no document, and needs no more than a kind and a file', () => {
  const bare = { type: 'document_type', id: 'terms' };
  const file = { type: 'file', id: '7', attributes: { uri: {} } };
  const sent = { ...reply, data: [{}, entry('terms', '/t.pdf')], included: [file, 'odd', bare] };
  const terms = { documentTypeKey: 'Terms-Conditions', url: 'https://papers.example/t.pdf' };
  // `bare` has no attributes and so no title, yet the document stays; its key is the code asked
  // for, not the id 'terms'.
  expect(documentsIn(sent, 'uat', 'Terms-Conditions')).toEqual([{ ...terms, title: undefined }]);
  const named = { ...sent, included: [kind('terms')] };
  expect(documentsIn(named, 'uat', 'Terms-Conditions')).toEqual([{ ...terms, title: 'The terms' }]);
});

it.each([
  ['without a host for this environment', reply, 'live'],
  ['without documents', { errors: [] }, 'uat'],
])('finds nothing in a reply %s', (_, sent, host) => {
  expect(documentsIn(sent, host)).toEqual([]);
});
