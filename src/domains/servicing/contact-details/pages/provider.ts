/*
 * Answers the contact details pages from state kept in this.road. Loading the profile stores held
 * there, opening the form adds a draft built from it, and updating adds sent, so each step relies
 * on the one before. Members wrapped in road.live derive rows and flags from that state, while the
 * titles and messages after an update read it directly. Calls to the bank go through withLoader or
 * send, and their outcomes come back as short words such as 'shown', 'success' or 'partly'.
 */
import { catchError, map, type Observable, of } from 'rxjs';
import { joined } from '#base/text';
import { numberToCall } from '#business/call-us';
import { refused } from '#lumora/providers/views';
import { changesInWords } from '../changes-in-words';
import { Draft, isEmpty } from '../draft';
import { isAnyOpen, lacksEmail } from '../open-parts';
import type { Held } from '../profile';
import { sectionsOf } from '../profile/sections';
import { summaryOf } from '../results/summary';
import { hasGivenEmail, partsOf } from '../update-reply';
import { entriesOf } from './form';
import { ContactFormProvider } from './form-provider';
import { failureText, profileText, resultText, reviewText } from './texts';

/**
 * Rows here take one line: "1 Main St\nSpringfield" becomes "1 Main St, Springfield".
 */
const inOneLine = (lines: string) => lines.replaceAll('\n', ', ');

/** Customers see, confirm and change their contact details. */
export class DemoUpdateFdm extends ContactFormProvider {
  private readonly profileText = this.texts(profileText);
  private readonly reviewText = this.texts(reviewText);
  private readonly resultText = this.texts(resultText);
  private readonly failureText = this.texts(failureText);

  // What the bank knows

  getProfile() {
    return this.withLoader(this.bank.getProfileDetails()).pipe(
      map((held) => {
        // Stored inside the map, so nothing is held until the bank has answered.
        this.road.begin({ held });
        return 'shown' as const;
      }),
    );
  }

  /**
   * Undefined until a profile is held. Rows with neither value nor note go before the index is
   * counted, so the title lands on the first row that stays: after an empty primary email, the
   * secondary one carries it. Closed texts follow, those of the rows before those of the section,
   * each with the number to call.
   */
  details = () =>
    this.road.live(({ held }) =>
      held
        ? this.sectionsOf(held).flatMap(({ title, rows, closed }) => [
            ...rows
              .filter(({ value, note }) => value || note)
              .map(({ name, value, note, noteLink }, index) => ({
                sectionTitle: index === 0 ? title : undefined,
                title: name,
                note: joined('. ', inOneLine(value), note && noteLink ? this.callUs(note) : note),
              })),
            ...[...rows.flatMap((row) => row.closed ?? []), ...closed].map(({ text }) => ({
              sectionTitle: undefined,
              title: '',
              note: this.callUs(text),
            })),
          ])
        : undefined,
    );

  /**
   * Takes the rows that carry a link, which are those that details may drop for having no value.
   */
  additions = () =>
    this.road.live(({ held }) =>
      held
        ? this.sectionsOf(held)
            .flatMap(({ rows }) => rows)
            .flatMap(({ name, link }) => (link ? [{ title: link, imageIcon: 'c-plus', payload: name }] : []))
        : undefined,
    );

  isConfirmationDue = () => this.road.live(({ held }) => held?.profile.isConfirmationDue === true);

  confirmProfile() {
    return this.send(this.bank.confirmProfileDetails(), {
      once: this.road.state.confirmation,
      ok: () => {
        // Held is replaced by a copy with the flag off, so isConfirmationDue turns false without
        // loading the profile again.
        const { profile, rules } = this.road.need('held');
        this.road.set({ held: { profile: { ...profile, isConfirmationDue: false }, rules } });
        this.toast(this.profileText.Txt_DemoProfile_Confirmed, { variation: 'positive' });
        return 'confirmed';
      },
      failed: (why) => refused(why, this.profileText),
    });
  }

  canUpdate = () => this.road.live(({ held }) => held !== undefined && isAnyOpen(held));

  // What the customer changes

  /** Where the bank can't say which countries are sanctioned, the lists have all: they are a help, no barrier. */
  demoUpdateEditPageRender(): Observable<'success' | 'start'> {
    const { held, draft } = this.road.state;
    if (!held) return of('start');
    // A draft that exists is kept, so coming back to the form neither loses edits nor asks for the
    // list again.
    if (draft) return of('success');
    // A failed request becomes an empty list, so the form still opens.
    const sanctioned = held.rules.demographic_excludeSanctionCountry
      ? this.bank.getSanctionCountryList().pipe(catchError(() => of([])))
      : of([]);
    return this.withLoader(sanctioned).pipe(
      map((codes) => {
        // Codes and draft go in with one call, so no draft is seen without its list.
        this.road.set({ sanctioned: codes, draft: new Draft(held) });
        return 'success';
      }),
    );
  }

  entries = () =>
    this.road.live(({ draft }) => {
      const entries = draft ? entriesOf(draft, this.words) : [];
      // Entries titled A, A, B show A, nothing, B, so those of one title must stand together. An
      // entry that is both changed and at fault shows only the fault.
      return entries.map(({ part, title, name, value, isChanged, isAtFault }, index) => ({
        sectionTitle: title === entries[index - 1]?.title ? undefined : title,
        title: name,
        value:
          (isAtFault && this.editText.Lbl_DemoEdit_Check) ||
          (isChanged && this.editText.Lbl_DemoEdit_Changed) ||
          undefined,
        note: value || (isChanged ? this.reviewText.Txt_DemoReview_Removed : this.editText.Lbl_DemoEdit_Add),
        payload: part,
      }));
    });

  /** What the bank has to say about the customer's addresses. */
  addressNotes = () =>
    this.road.live(
      ({ held }) => [...new Set(Object.values(held?.profile.addressNotes ?? {}))].join(' ') || undefined,
    );

  /**
   * Inside the arrow, lacksEmail is the imported function and not this member.
   */
  lacksEmail = () => this.road.live(({ held }) => held !== undefined && lacksEmail(held));

  canReview = () => this.road.live(({ draft, update }) => draft?.canBeSent === true && !update.isSpent);

  turnBack = () => {
    // Opening the form makes a draft at once, so a draft alone says nothing; only changes that
    // aren't empty count.
    const { draft } = this.road.state;
    return draft && !isEmpty(draft.changes) ? 'changed' : 'unchanged';
  };

  isEditing = () => this.road.has('draft');

  // All changes together

  review = () =>
    this.road.live(({ draft }) => {
      if (!draft) return undefined;
      const rows = changesInWords(draft.changes, draft.details.contactNumber, this.names);
      // An empty value is a removal, and gets words so that the row isn't blank.
      return [...rows.values()].map(({ name, value }) => ({
        title: name,
        note: inOneLine(value) || this.reviewText.Txt_DemoReview_Removed,
      }));
    });

  updateProfile() {
    const { changes } = this.road.need('draft');
    // Stored before the request goes out: updatedTitle and summary set the reply against it, and
    // failureMessage needs it when there is no reply.
    this.road.set({ sent: changes });
    return this.send(this.bank.updateProfile(changes, { isProven: false }), {
      once: this.road.state.update,
      ok: (reply) => {
        const { updated, failed } = partsOf(reply);
        // A reply can still mean failure: none updated is 'failed', two updated and one failed is
        // 'partly', and two updated with none failed is 'updated'.
        if (updated.length === 0) return 'failed';
        return failed.length > 0 ? 'partly' : 'updated';
      },
      failed: (why) => refused(why, this.reviewText),
    });
  }

  isAnswered = () => this.road.live(({ update }) => update.isDone);

  updatedTitle = (): string => {
    const { update, sent, draft } = this.road.state;
    return update.reply && draft && hasGivenEmail(update.reply, sent, draft.held)
      ? this.resultText.Hdr_EmailVerification_700
      : this.resultText.Hdr_DemoConf_UpdateSuccess;
  };

  /** What has come of each change. */
  summary() {
    const { update, sent, draft } = this.road.state;
    // Only an outcome of kind 'done' is read for its reply; before that there is no summary.
    if (update.outcome?.kind !== 'done' || !sent || !draft) return undefined;
    const texts = { ...this.resultText, names: this.names };
    const { details, held } = draft;
    return summaryOf(update.outcome.reply, sent, details.contactNumber, texts, held.rules).map(
      ({ name, value }) => ({ title: name, note: inOneLine(value) }),
    );
  }

  partlyText = () => this.callUs(this.resultText.Txt_DemoConf_PartlyUpdated);

  failureMessage() {
    // One mobile number among several sent is enough for the mobile text. With nothing sent this
    // is undefined, and the general text stands.
    const hasMobile = this.road.state.sent?.contactDetails.some(
      ({ contactType }) => contactType === 'Mobile',
    );
    return this.callUs(
      this.failureText[hasMobile ? 'Txt_DemoConf_MobileNumUpdateUnsuccess_Desc5' : 'Txt_DemoConf_Unsuccess'],
    );
  }

  private callUs(text: string): string {
    // An empty number is passed on as undefined, the same as none given.
    return `${text} ${numberToCall(this.profileText.zorvDialPadNumber || undefined)}`;
  }

  private sectionsOf(held: Held) {
    // The email title must come after the spread, because it replaces the one of the same key that
    // sectionsOf reads.
    const texts = {
      ...this.profileText,
      Txt_DemoProfile_EmailTitle: this.profileText.Demo_Lvq_Txt_DemoProfile_EmailTitle,
      names: this.names,
    };
    return sectionsOf(held, texts);
  }
}
