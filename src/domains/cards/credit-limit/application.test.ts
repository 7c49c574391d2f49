/*
 * Checks the pure rules of an application by table: which step follows an answer of the bank,
 * whether documents are still wanted, when the form is complete and what of it is sent. The status
 * helper fills in a pending application, so a row names only the fields that matter to it. The
 * form tests share one set of valid entries and change one or two things in it, so that a failing
 * row points at a single rule.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { type ApplicationStatus, lacksDocuments, laterStatus, stepAfter } from './application';
import { type Entries, formOf, isComplete, keepMatch } from './form';
import type { Applicant } from './income';
import { stepsPassed } from './parts/submission-timer';

const status = (one: Partial<ApplicationStatus>): ApplicationStatus => ({
  applicationId: 'A',
  applicationStatus: 'PENDING',
  ...one,
});

// A refusal is decided before documents are looked at, hence 900 even with a count of 0. Only
// false or 0 counts as missing; a status without the field goes to 700, as does anyone who typed
// his data himself.
it.each<[Partial<ApplicationStatus>, boolean, string]>([
  [{ documentsUploaded: 0 }, true, '300'],
  [{ documentsUploaded: false }, true, '300'],
  [{ documentsUploaded: 0 }, false, '700'],
  [{ documentsUploaded: 2 }, true, '700'],
  [{}, true, '700'],
  [{ applicationStatus: 'REJECTED', documentsUploaded: 0 }, true, '900'],
  [{ applicationStatus: 'CANCELLED' }, false, '900'],
])('leads from %o, by MyInfo %s, to %s', (told, isFromMyInfo, step) => {
  expect(stepAfter(status(told), isFromMyInfo)).toBe(step);
});

// An explicit documentsRequired outweighs the guess from the count: false with 0 uploaded asks for
// nothing. Without the flag, 0 means wanted, except after APPROVED.
it.each<[Partial<ApplicationStatus>, boolean]>([
  [{ documentsUploaded: 0 }, true],
  [{ documentsRequired: true }, true],
  [{ documentsRequired: true, documentsUploaded: 1 }, false],
  [{ documentsRequired: false, documentsUploaded: 0 }, false],
  [{ documentsUploaded: 0, applicationStatus: 'APPROVED' }, false],
  [{ documentsRequired: true, applicationStatus: 'REJECTED' }, false],
  [{}, false],
])('knows from %o whether documents are still to come', (told, areMissing) => {
  expect(lacksDocuments(status(told))).toBe(areMissing);
});

it('does not forget documents that the bank has taken', () => {
  const held = status({ documentsUploaded: true });
  // The held value wins because it is truthy; with nothing held, the new 0 stands.
  expect(laterStatus(held, status({ documentsUploaded: 0 })).documentsUploaded).toBe(true);
  expect(laterStatus(undefined, status({ documentsUploaded: 0 })).documentsUploaded).toBe(0);
});

it('leaves the last step open until the bank has answered', () => {
  expect(
    [21, 20, 10, 0, -5].map((remaining) => stepsPassed(30, remaining, false).filter(Boolean).length),
  ).toEqual([0, 1, 2, 2, 2]);
  // 3 of 10 is just short of an exact third, yet the first step already counts as passed.
  expect(stepsPassed(10, 7, false)).toEqual([true, false, false]);
  expect(stepsPassed(30, 29, true)).toEqual([true, true, true]);
});

const work = { label: 'W', code: 'W' };
const chosen: Entries = { wantsAmount: false, passportNo: '', employerName: '', NOB: work, OCC: work };
const options = { NOB: [work], OCC: [work] };
/**
 * The cast is enough here because completeness depends on these two fields alone.
 */
const resident = { isForeigner: false, employerName: 'Northwind' } as Applicant;
const foreigner = { ...resident, isForeigner: true };

// The present limit is 500.00, so 500 is no raise and 500.01 is one. A blank employer is trimmed
// to nothing, and a foreigner must name his employer even where MyInfo knows one.
it.each<[string, Partial<Entries>, Applicant | undefined, boolean]>([
  ['a resident whose employer is known', {}, resident, true],
  ['who has chosen no occupation', { OCC: undefined }, resident, false],
  ['whose employer MyInfo does not know', {}, { ...resident, employerName: undefined }, false],
  ['who types it himself, but not his employer', { employerName: ' ' }, undefined, false],
  ['who types it himself', { employerName: 'Northwind' }, undefined, true],
  ['a foreigner without a passport', { employerName: 'Northwind' }, foreigner, false],
  ['a foreigner', { employerName: 'Northwind', passportNo: 'K1' }, foreigner, true],
  ['who wants more, but not how much', { wantsAmount: true }, resident, false],
  ['who wants no more than he has', { wantsAmount: true, amount: '500' as Decimal }, resident, false],
  ['who wants more', { wantsAmount: true, amount: '500.01' as Decimal }, resident, true],
  ['who has thought better of it', { wantsAmount: false, amount: '1' as Decimal }, resident, true],
])('knows whether the form is complete: %s', (_, entries, applicant, isDone) => {
  expect(isComplete({ ...chosen, ...entries }, applicant, '500.00', options)).toBe(isDone);
});

it('sends nothing that the form no longer shows', () => {
  const entries = { ...chosen, amount: '900' as Decimal, passportNo: 'K1', employerName: 'Typed' };
  // The formOf result also has keys set to undefined, which toEqual ignores.
  expect(formOf(entries, resident)).toEqual({ natureOfBiz: 'W', occupation: 'W' });
});

it('keeps of a text what the market allows', () => {
  // Only the first run that matches is kept: the k before the space, then put in capitals. The
  // digits after it are dropped.
  expect(keepMatch('[A-Za-z0-9]+', true)('k 12-3')).toBe('K');
  expect(keepMatch('[0-9]+')('none')).toBe('');
  expect(keepMatch()('as it is')).toBe('as it is');
});
