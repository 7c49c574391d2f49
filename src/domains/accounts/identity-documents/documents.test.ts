import { expect, it } from 'vitest';
import { type HandOver, nextDocument, readHandOver } from './documents';

const record = {
  tradeAppnumber: 'QN258101',
  controlFlowID: 'flow',
  requiredDocuments: '[]',
  documentDetails: '[]',
};
const rules = { isDocumentSetFlowSupported: true, isEVisaDocUplSupported: true };
const papers = { values: ['STATEMENT', 'SLIP'], optionalValues: ['DEED'] };
const mainland = { segCode: 'VZQ_VELGRAVE' };
const undecided = { productDecision: 'IN_PRINCIPAL_APPROVED', employmentStatus: 'EMPLOYED' };
const usual = ['HKID', 'ADDRESS_PROOF', 'SIGNATURE'];

it.each<[string, object, readonly string[], Partial<Parameters<typeof nextDocument>[1]>?]>([
  ['HKID', {}, []],
  ['addressUpload', {}, ['HKID']],
  ['eVisaUpload', mainland, ['HKID']],
  ['addressUpload', mainland, ['HKID'], { isEVisaPutOff: true }],
  ['addressUpload', mainland, ['HKID'], { rules: { ...rules, isEVisaDocUplSupported: false } }],
  ['signatureUpload', {}, ['HKID', 'ADDRESS_PROOF']],
  ['almostDone', { employmentStatus: 'EMPLOYED' }, usual],
  ['almostDone', { productDecision: 'IN_PRINCIPAL_APPROVED' }, usual],
  ['assetUpload', undecided, usual],
  ['assetUpload', undecided, [...usual, 'SLIP']],
  ['almostDone', undecided, [...usual, 'SLIP', 'DEED']],
  ['almostDone', undecided, [...usual, 'SLIP'], { papers: { ...papers, optionalValues: [] } }],
])('asks for %s, given %j and the papers %j', (next, application, received, standing) => {
  const known = readHandOver({ ...record, ...application }) as HandOver;
  expect(nextDocument(known, { received, isEVisaPutOff: false, papers, rules, ...standing })).toBe(next);
});

it('takes no record that lacks the lists of documents', () => {
  expect(readHandOver({ ...record, appret: 'true', NTBFlow: true })).toMatchObject({
    appret: true,
    NTBFlow: 'true',
  });
  expect(readHandOver({ ...record, requiredDocuments: undefined })).toBeUndefined();
  expect(readHandOver({ ...record, documentDetails: 'HKID' })).toBeUndefined();
});
