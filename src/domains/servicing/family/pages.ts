/*
 * Lays out the parent's way from the list of children to one child, and from there to the switch
 * for parental control. The child's id travels as an argument between the pages, and each page
 * fetches its child anew on entry. Two providers share the work: one for the list and the child,
 * one for the switch. Outcomes that several pages share, such as a child who is gone, lead to the
 * same few places.
 */
import {
  block,
  call,
  emptyList,
  enter,
  errorSheet,
  heading,
  menuPage,
  open,
  paragraph,
  provider,
  section,
  stay,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { familyView } from './tags';
import { childrenText, controlText, formsText, functionsText } from './texts';

const family = provider('MyFamily');
const consent = provider('ParentalConsent');
const row = 'v2-label-icon-group';
const start = open('lvq-pg-family-children');
const chosen = open('lvq-pg-family-child');
/**
 * For an unanswered list of children, whichever of the three pages asked for it.
 */
const unanswered = open('lvq-pg-family-unavailable');

/**
 * The intro and the empty list each have their own condition, and neither shows while there is no
 * list.
 */
export const children = menuPage({
  title: childrenText.Hdr_Family,
  tag: familyView,
  entry: call(family.callChildListApi, {
    LUMORA_MY_FAMILY_SUCCESS: enter,
    LUMORA_MY_FAMILY_ERR: unanswered,
  }),
  rows: [
    paragraph(childrenText.Txt_Family, { when: family.hasChildren }),
    emptyList(childrenText.Txt_NoChildren, { when: family.hasNoChildren }),
    section({}, [ways(family.getChildList, call(family.choose, { chosen }))]),
  ],
});

export const unavailable = unavailablePage({
  title: childrenText.Hdr_Unavailable,
  start,
});

/**
 * The table names the functions that have a page to open here. For the others the provider leads
 * on to the feature itself and returns null, so they need no entry.
 */
export const child = menuPage({
  title: functionsText.Hdr_Child,
  titleFrom: family.childNameHeader,
  entry: call(family.takeChild, { shown: enter, gone: start, error: unanswered }),
  onBack: start,
  rows: [
    section({}, [block(row, { from: family.card, set: { imageIcon: 'c-card', imageColor: 'tap' } })]),
    section({}, [
      ways(
        family.getFunctionList,
        tagged(
          family.getSitecatalystActionForOverseasChildOptionList,
          call(family.navigateToFunctionPage, {
            parentalControl: open('lvq-pg-family-control'),
            lockSetup: open('lvq-pg-cardcontrols-lock'),
            unlockSetup: open('lvq-pg-cardcontrols-unlock'),
          }),
        ),
      ),
    ]),
  ],
});

/**
 * Going back passes the child's id along, because the page of the child looks him up by it. An
 * unknown outcome of the switch takes the same way, and there the child is fetched again.
 */
export const control = menuPage({
  title: controlText.Hdr_Control,
  entry: call(consent.takeChild, { shown: enter, gone: start, error: unanswered }),
  onBack: call(consent.chosenChild, { chosen }),
  rows: [
    heading(consent.childName),
    paragraph(controlText.Header_Text),
    section({}, [
      block(row, {
        from: consent.toggleIndicator,
        set: { title: controlText.Lbl_Toggle, isSwitch: true },
        on: {
          switchToggle: call(consent.parentalControlToggleChanged, {
            success: stay,
            refused: open('lvq-pg-family-control-failed'),
            chosen,
          }),
        },
      }),
      way(formsText.Lbl_Forms, tell(consent.openDocUploadLink), { icon: 'c-document-form' }),
    ]),
  ],
});

/**
 * Opened after the provider has put the switch back, so the page beneath it shows the old setting.
 */
export const controlFailed = errorSheet({ title: controlText.Hdr_Failed, message: controlText.Txt_Failed });
