/** Whom the customer pays: one of his own accounts, a payee, or somebody once. */
import type { EntryOf, StepReply } from '#bank/calls';
import { listedIfTold, listedOrNone } from '#base/told';
import { KT } from '#legacy/record/record';
import { textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { withFamily } from '#legacy/runtime/navigation/page-families';
import { accountOptions, type Option, showOptions } from '#legacy/runtime/pickers/options';
import { follow } from '#legacy/runtime/steps/send';
import { populatePym } from '../shared/activate-payee';
import { isCompany, type Payee, payeeNote, payeesIn } from '../shared/payee';
import { paymentTexts } from '../shared/texts';
import { source } from './fields';
import { orAgain, take } from './form';
import { company, origin, paysByCard } from './parties';
import { road } from './road';
import { texts } from './texts';

/**
 * Builds the list of those a payment can go to and turns a pick into a target for `take`. Each
 * choice carries its own `choose`, so a tap in the picker and a target known beforehand run
 * through the same code. Own accounts and active payees are taken at once, an inactive payee only
 * after its activation, and somebody new after one or two more pickers. What is offered depends on
 * `road.state.setUp` and on the account in the source field at that moment.
 */
interface Choice extends Option {
  readonly choose: () => void;
}

/** His own accounts, his payees, and somebody whom he pays once. */
export function choices(): readonly Choice[] {
  const { ownAccounts = [], payees: known, planned } = road.state.setUp;
  // The paying account is left out, so that nobody pays an account from itself. With a card both
  // this list and `people` are empty, which leaves the companies and the last group.
  const others = paysByCard() ? [] : ownAccounts.filter(({ accountId }) => accountId !== textIn(source));
  const payees = payeesIn(known);
  const people = paysByCard() ? [] : payees.filter((payee) => !isCompany(payee));
  const listed = (payee: Payee): Choice => ({
    value: payee.payeeInstanceID,
    label: payee.payeeDesc,
    note: payeeNote(payee, paymentTexts.notActive),
    choose: () => takePayee(payee),
  });
  // A group without entries vanishes together with its heading, because `under` puts the heading
  // on the first entry.
  return [
    ...under(
      texts.ownAccounts,
      accountOptions(others).map((option) => ({
        ...option,
        choose: () => take({ destuuid: option.value }, option.label),
      })),
    ),
    ...under(texts.people, people.map(listed)),
    ...under(texts.companies, payees.filter(isCompany).map(listed)),
    ...under(texts.others, [
      {
        value: 'adHoc',
        label: texts.someoneNew,
        note: texts.someoneNewNote,
        choose: () => void chooseAdHocType(),
      },
      // He would come back to a payment beside the one that is planned.
      ...(KT.getEnablePayeeFlag()?.enablePayeeFlag === 'true' && !planned
        ? [{ value: 'newPayee', label: texts.newPayee, note: texts.newPayeeNote, choose: addPayee }]
        : []),
    ]),
  ];
}

/** The first of them bears the heading. */
const under = (heading: string, [first, ...others]: readonly Choice[]): readonly Choice[] =>
  first ? [{ ...first, heading }, ...others] : [];

/** He comes back to a new payment, from the same account. */
const addPayee = (): void => withFamily('pym', (pym) => pym.addPayeeFromPnt(textIn(source)));

/**
 * The list is built anew at each call, so a change of payer or an activation shows. One id marks
 * the current choice: the payee's, or else that of the own account. A target with neither marks
 * nothing.
 */
export function chooseTarget(): void {
  const { destuuid, payeeInstanceID: chosen = destuuid } = road.state.target ?? {};
  showOptions({ title: texts.chooseTarget, options: choices(), chosen, take: ({ choose }) => choose() });
}

function takePayee(payee: Payee): void {
  const { payeeInstanceID, payeeDesc, isActive } = payee;
  // For an inactive payee nothing is taken yet: the earlier target stays until `done` runs.
  if (isActive) take({ payeeInstanceID }, payeeDesc);
  else
    populatePym(payee, {
      send: (activation) =>
        road.state.flow.submit({
          ...bankStep('PNT_Flow/ktro_pnt_activatePayee', 'activate', { ...origin(), ...activation }),
          viewmode: 'popup',
          whereToLook: paymentTexts.whereToLookPayee,
          isWhole: true,
        }),
      // With inactive payees A and B, activating A marks only A, but `activateAllPayees` 'Y' marks
      // both. A `payees` list in the reply replaces the one marked here, since it is spread later.
      done(reply, { activateAllPayees }) {
        const { accounts, ownAccounts, payees: known } = road.state.setUp;
        const isMeant = (one: { readonly payeeInstanceID?: string }) =>
          activateAllPayees === 'Y' || one.payeeInstanceID === payeeInstanceID;
        // The bank may say no more than its yes.
        const payees = listedOrNone('payeeInstanceID', known).map((one) =>
          isMeant(one) ? { ...one, isActive: true } : one,
        );
        // A planned payment that is about to change still is. His accounts are as they were.
        road.state.setUp = { ...road.state.setUp, payees, ...reply, accounts, ownAccounts };
        // Comes after the new `setUp`, because `companions` finds the payee's details in that
        // list.
        take({ payeeInstanceID }, payeeDesc);
      },
    });
}

type AdHocTypes = StepReply<'PNT_Flow/ktro_pnt_adHocPayee', 'adHocPayee'>;

function chooseAdHocType(): Promise<void> {
  const step = bankStep('PNT_Flow/ktro_pnt_adHocPayee', 'adHocPayee', origin());
  const errCallback = orAgain(() => void chooseAdHocType());
  return follow(road.state.flow.ask({ ...step, viewmode: 'popup', errCallback }), showAdHocTypes);
}

/**
 * Serves both levels of types. Values become strings, so a type 3 matches `company`, which is '3'.
 */
const optionsOf = (types?: readonly Partial<EntryOf<AdHocTypes['types']>>[]) =>
  listedIfTold('type', types)?.map(({ type, label = '', subTypes }) => ({
    value: String(type),
    label,
    subTypes,
  }));

/** Some have to be told apart further. */
function showAdHocTypes({ types }: AdHocTypes): void {
  const all = optionsOf(types);
  showOptions({
    title: texts.whatKind,
    options: paysByCard() ? all?.filter(({ value }) => value === company) : all,
    // Inside this handler `take` still means the imported function, not the handler itself. A
    // missing or empty `subTypes` ends the choice here.
    take({ value: adhocPayeeType, label: title, subTypes }) {
      if (!subTypes?.length) return take({ adhocPayeeType }, title);
      showOptions({
        title,
        options: optionsOf(subTypes),
        // Type '1' with sub-type '4' gives a target with both values, but only the sub-type's
        // label is shown as the name.
        take: ({ value: adhocPayeeSubType, label }) => take({ adhocPayeeType, adhocPayeeSubType }, label),
      });
    },
  });
}
