/*
 * Leads from the groups of questions to a subgroup and on to its answers. What has been chosen is
 * kept in `visit`, from which the headers, the lists and the checks are read. A subgroup gets
 * there by a tap or by the `groupId` with which the answers are entered.
 */
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { faqText } from './page-texts';
import type { Content } from './texts';

type Group = Content['FAQ']['GroupList'][number];
type SubGroup = Group['SubGroupList'][number];

/** Questions and their answers, by topic. */
export class HelpFdm extends LumoraProviderBase {
  private readonly faq = this.texts(faqText);
  private readonly visit = this.pageRoad(
    (): { readonly group?: Group; readonly subGroup?: SubGroup } => ({}),
  );

  hasGroup = () => this.visit.has('group');

  groups = () => this.faq.GroupList.map((group) => ({ title: group.label, payload: group }));

  chooseGroup({ payload: group }: Tap<Group>): void {
    this.visit.set({ group });
  }

  getGroupHeaderText = () => this.visit.state.group?.label ?? '';

  /**
   * Undefined, not an empty list, as long as no group is chosen.
   */
  subGroups = () =>
    this.visit.state.group?.SubGroupList.map((subGroup) => ({ title: subGroup.label, payload: subGroup }));

  chooseSubGroup({ payload: subGroup }: Tap<SubGroup>): void {
    this.visit.set({ subGroup });
  }

  /** Who comes from a quick action has not chosen by himself. */
  beginAnswers({ params: { groupId } }: Entry) {
    // In spite of its name, `groupId` is compared with subgroups, across all groups: "lost-cards"
    // finds the subgroup of that id, whichever group holds it.
    const named = this.faq.GroupList.flatMap(({ SubGroupList }) => SubGroupList).find(
      ({ SubGrpId }) => SubGrpId === groupId,
    );
    // Without a match, a subgroup tapped before stays chosen; "none" comes back if there isn't one
    // either.
    if (named) this.visit.set({ subGroup: named });
    return this.visit.state.subGroup ? 'chosen' : 'none';
  }

  getSubGroupHeaderText = () => this.visit.state.subGroup?.label ?? '';

  isAboutLostCards = () => this.visit.state.subGroup?.SubGrpId === 'lost-cards';
  /**
   * The comparison with true makes a rule that isn't set count as no.
   */
  canDispute = () => this.isAboutLostCards() && this.rule('isCreditCardTxnDisputeEnabled') === true;

  questions = () =>
    this.faq.QuestionsList.filter(({ SubGrpId }) => SubGrpId === this.visit.state.subGroup?.SubGrpId).map(
      ({ label: question, answer }) => ({ question, answer }),
    );
}
