import type { Tap } from '#lumora/providers/calls';
import { countResidences, emptyResidence, mostResidences, type UsStatus } from './form';
import { TaxFormProvider } from './form-provider';
import { clickOn, viewOf } from './tags';
import { keysOf, usStatuses } from './texts';

/** What a list fills. A number is the place of a tax residence. */
type Field = 'birth' | 'status' | 'count' | 'explained' | number;

interface Picking {
  readonly field?: Field;
  /** Counts once it is confirmed. */
  readonly picked?: string;
  /** There is something to confirm: a choice, or that he has taken it back, which empties the field. */
  readonly hasPicked?: true;
}

/** The lists of the form: they open with what was confirmed last. */
export class TaxPickerFdm extends TaxFormProvider {
  private readonly picking = this.pageRoad((): Picking => ({}));

  beginPicking(_: unknown, field: Field) {
    const picked = this.confirmed(field);
    this.picking.begin({ field, picked, ...(picked && { hasPicked: true }) });
    return field === 'status' || field === 'count' ? field : 'country';
  }

  isPicking = () => this.picking.has('field');

  countryTitle = () =>
    this.picking.live(({ field }) => {
      if (field === 'birth') return this.text.Txt_CRS_PLACEOFBIRTH_countryofBirth;
      if (field === 'explained') return this.text.Txt_CRS_RE_Country;
      return this.text.Txt_CRS_TaxationDetail_COUNTRY_OF_TAX_RESIDENT;
    });

  options = () =>
    this.picking.live(({ field, picked }) =>
      this.optionsFor(field).map(([key, title]) => ({ title, isChosen: key === picked, payload: key })),
    );

  pick({ payload }: Tap<string>): void {
    const picked = payload === this.picking.state.picked ? undefined : payload;
    this.picking.set({ picked, hasPicked: true });
  }

  hasPicked = () => this.picking.has('hasPicked');

  confirm(): void {
    const field = this.picking.need('field');
    const { picked } = this.picking.state;
    if (field === 'birth') this.fill({ countryOfBirth: picked });
    else if (field === 'status') this.fill({ usStatus: picked as UsStatus | undefined });
    else if (field === 'count')
      this.fill({ residences: countResidences(this.form, Number(picked ?? 0)), hasNamedAll: false });
    else if (field === 'explained') this.explain({ country: picked });
    else if (picked !== this.confirmed(field)) {
      // A taxpayer number is of one country, and so is the reason for having none.
      this.fillResidence(field, { ...emptyResidence, country: picked });
      if (this.form.explanation.country === picked) this.explain({ country: undefined });
    }
  }

  trackStateCRSCountrySiteCat = () =>
    this.picking.state.field === 'birth' ? viewOf('countryOfBirth') : undefined;

  trackActionCRSStatusSiteCat() {
    const { picked } = this.picking.state;
    const status = picked ? this.text[usStatuses[picked as UsStatus]] : '';
    return clickOn('declaration', `Residential Status:${status}:Confirm`);
  }

  trackActionCRSTaxDetailsSiteCat = () =>
    clickOn('residences', `Tax Resident Country:${this.picking.state.picked ?? ''}:Confirm`);

  trackActionCRSTaxDetailsCancelSiteCat = () =>
    clickOn('residences', `Tax Resident Country:${this.confirmed('count') ?? ''}:Cancel`);

  private confirmed(field: Field): string | undefined {
    const { countryOfBirth, usStatus, residences, explanation } = this.form;
    if (field === 'birth') return countryOfBirth;
    if (field === 'status') return usStatus;
    if (field === 'count') return residences.length ? String(residences.length) : undefined;
    return field === 'explained' ? explanation.country : residences[field]?.country;
  }

  private optionsFor(field: Field | undefined): readonly (readonly [key: string, title: string])[] {
    if (field === 'status') return keysOf(usStatuses).map((key) => [key, this.text[usStatuses[key]]]);
    if (field === 'count')
      return Array.from({ length: mostResidences }, (_, index) => [`${index + 1}`, `${index + 1}`]);
    // Nobody is a resident of one country twice, nor has to say why he is none where he is one.
    const taken = field === 'birth' ? [] : this.form.residences.filter((_, index) => index !== field);
    return this.countries
      .filter(({ countryCode }) => !taken.some(({ country }) => country === countryCode))
      .map(({ countryCode, label }) => [countryCode, label]);
  }
}
