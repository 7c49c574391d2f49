/*
 * Checks against a test bank that a refused declaration leaves nothing certified. The form is
 * opened twice so that the first papers are out of date; certifying with them has to fail, and
 * certifying with new papers has to succeed.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { session } from '#base/session';
import { Submission } from '#core/step-up/submission';
import { startAppAt } from '#core/testing/bank';
import { startBankBeside } from '#stand-ins/bank/beside';
import { certificationOf, type Opened, TaxCertifications } from './certifications';
import { emptyForm } from './form';

beforeEach(async () => {
  startAppAt(await startBankBeside());
});

it('certifies nothing after a declaration that the bank does not accept', async () => {
  const certifications = TestBed.inject(TaxCertifications);
  const open = () => firstValueFrom(certifications.openForm());
  // Kept from the first opening on purpose: the second one below makes these papers outdated.
  const outdated = await open();
  await open();
  const form = {
    ...emptyForm,
    countryOfBirth: 'DE',
    residences: [{ country: 'SG', tin: '', reason: 'A', remark: '' } as const],
  };
  const certify = ({ papers }: Opened) => {
    const { documentType, documentId } = papers;
    const none = {
      usTaxId: '',
      usResidencyStatus: '',
      fatcaCertificationStatus: '',
      crsCertificationStatus: '',
    };
    const declaration = { documentType, documentId, crsFormPurpose: 'Update', ...none };
    const plan = certifications.certify(declaration, certificationOf(form, papers), 'settings');
    // Each attempt gets its own Submission, so the second doesn't depend on the state of the
    // refused one.
    return firstValueFrom(new Submission(session.scope).send(plan));
  };

  expect(await certify(outdated)).toMatchObject({ kind: 'refused' });
  expect((await open()).last).toBeUndefined();
  // The same answers pass with new papers, which shows that the refusal came from the papers and
  // not from the form.
  expect(await certify(await open())).toMatchObject({ kind: 'done' });
  expect((await open()).last).toMatchObject({ countries: ['SG'] });
});
