import type { FlowReply } from '#base/flow';
import { showMarkup } from '#legacy/toolkit/templates';
import { callFlowOrThrow } from '../flow';
import renderFields from '../templates/form-fields.hbs';

/** The flow's pages, each with the name that it has for the form. */
const formNames = {
  aboutDudiVezo: 'zvpabout-form',
  resetUnlockCodeZVP: 'zvpreset-form',
  forgotUnlockReset: 'zvpforgotunlockcode-form',
  resync: 'zvpresync-form',
} as const;

type FlowPage = keyof typeof formNames;

/** Every call of the flow sends this form. */
const form = '#zvpabout-form';
const hidden = (id: string) => document.querySelector<HTMLInputElement>(`${form} > #${id}`);

interface Told {
  /** What the customer did. */
  readonly event?: string;
  /** What he, or his phone, has to say to it. */
  readonly fields?: Readonly<Record<string, string | null>>;
  readonly screenName?: string;
}

/** Begins the flow of the DudiVezo anew, at one of its pages. */
export function beginFlow(page: FlowPage, told?: Told): Promise<FlowReply> {
  const key = hidden('fek');
  if (key) key.value = '';
  return tellFlow(page, told);
}

export function tellFlow(
  pagename: FlowPage,
  { event = '', fields = {}, screenName = 'ktro_common_noForm' }: Told = {},
): Promise<FlowReply> {
  document.querySelector(form)?.setAttribute('name', formNames[pagename]);
  const deed = hidden('eiName');
  if (deed) deed.value = event;
  const area = document.getElementById('zorvpassformparameters');
  if (area) showMarkup(area, renderFields({ fields }));
  return callFlowOrThrow({ pagename, pagetransition: 'slide', screenName });
}
