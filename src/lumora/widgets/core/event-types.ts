import type { Marker, Position } from '#base/maps/map';
import type { Selection } from '../../primitives/core/selection';
import type { SliderOption } from '../../primitives/slider/option-slider';
import type { AmountReport, StepReport } from '../wizard/reports';

/** The widget's own `payload`, handed back as it came; of a list, what the tapped entry brings. */
type Own = unknown;

/** One of a list's entries, and its place. */
export interface Entry<Item = unknown> {
  readonly item: Item;
  readonly index: number;
}

/**
 * All that widgets report, and the payload that comes with it. A type is named like the handler that reports it,
 * and means the same in every widget. In the order of the alphabet.
 */
export interface WidgetEvents {
  actionButton2Clicked: Own;
  actionButtonClicked: Own;
  actionClicked: Own;
  actionClickedWithOneData: Own;
  addressEventclick: StepReport;
  addressInputUpdated: StepReport;
  boxClicked: Own;
  buttonClicked: Own;
  /** The button's text. */
  buttonListClicked: string;
  cardClicked: Own;
  cardIconClicked: Own;
  /** Of a list, the entry; else the box's own record. */
  checkboxChanged: Entry & { readonly checked: boolean };
  checkBoxClicked: StepReport;
  clickIcon: Own;
  closeAlertBox: Own;
  closeIconClicked: Own;
  colorTagClicked: Own;
  colorTagOneClicked: Own;
  componentClicked: Own;
  contentLinkClicked: Own;
  /** The column's heading. */
  customHeaderClicked: Entry;
  /** The link's tag. */
  deeplink: string | undefined;
  dropdownClicked: Own;
  /** The step's `fieldId`. */
  editIconClicked: string | undefined;
  errItmClicked: Entry;
  featureLinkEvent: Own;
  fieldFlowChange: StepReport;
  filterClicked: Own;
  /** The text of the field that was left. */
  focusOut: string;
  fullActionButtonClicked: Own;
  getcashBtnClick: Own;
  getInfo: StepReport;
  /** The chosen option's value. */
  getSubSelectedDropdownValue: string;
  /** The story that the customer has come to. */
  goToSelectedStory: Entry;
  /** Whether its rows show now. */
  headerClicked: boolean;
  iconClicked: Own;
  iconImageclicked: Own;
  imageClicked: Own;
  imageIconClicked: Own;
  /** The index's text. */
  indexClicked: string;
  /** The step's `fieldId`. */
  infoIconClicked: string | undefined;
  innerIconClicked: Own;
  inputUpdated: StepReport | AmountReport;
  introImageClicked: Own;
  /** A typed text that does not match its pattern. */
  invalidValue: string;
  itemClicked: Own;
  itemEventsTriggerd: Own;
  labelClicked: Own;
  labelLinkClicked: StepReport & { readonly link?: unknown };
  link2Clicked: Own;
  link3Clicked: Entry;
  linkClicked: Own;
  /** The end of a list that comes page by page is near. */
  loadMoreEvents: Own;
  logoClicked: Own;
  /** The place that was tapped, beside all markers. */
  mapClicked: Position;
  /** The marker, as it was given. */
  markerClicked: Marker;
  midIconClicked: Own;
  /** With the values of all that are ticked now. */
  multiItemCheckBoxTick: Entry & { readonly values: readonly string[] };
  multipleCheckboxClicked: StepReport;
  /** The link's address. */
  multipleLinkClicked: string;
  notifyInputClear: Own;
  onBoxClicked: Own;
  onButtonTxtClick: Own;
  /** The field's text. */
  onEnterPress: string;
  onImageError: Own;
  onLinkClicked: Own;
  onScroll: Own;
  onSeeMoreClick: Own;
  onTabPress: Own;
  onTitleImageClick: Own;
  /** The number. */
  phoneNumberClicked: string;
  /** The value at which the customer let go. */
  rangeSlideEnd: number;
  readMore: Own;
  rightButtonClicked: Own;
  rightIconClicked: Own;
  rowClicked: Own;
  searchButtonClicked: Own;
  /** What stands in the search box now. */
  searchChanged: string;
  /** From a box, what was typed in it. */
  searchIconClick: Own;
  seeLess: Own;
  seeMore: Own;
  selectBar: Entry;
  selectedRangeValue: SliderOption;
  /** Of several rows of chips, `row` counts from 1. */
  selectionUpdated: Selection & { readonly row?: number };
  shieldButtonClicked: Own;
  sideIconClicked: Own;
  singleCheckBoxTick: Entry;
  singleItemCheckBoxTick: { readonly value: string; readonly title: string };
  sliderValueChanged: number;
  /** The column, and how the rows stand now. */
  sortTable: { readonly index: number; readonly order: 'ascending' | 'descending' };
  /** The last story is over. */
  storiesEnded: Own;
  subButtonClicked: Own;
  subIconClicked: Own;
  submitData: StepReport;
  /** Whether the switch is on now. */
  switchToggle: boolean;
  /** Of a story, what its button brings. */
  tapButton: StepReport | { readonly story: unknown; readonly trackAction?: string };
  /** The message. */
  tapLabel: string | undefined;
  textLinkClicked: Own;
  titleClicked: Own;
  titleIconClicked: Own;
  titleTextIconClicked: Own;
  toolTipEvent: Own;
  topIconClicked: Own;
  /** What was typed or chosen. */
  valueChanged: unknown;
  videoIconClicked: Own;
  viewStatementclicked: Own;
  /** After zooming in, too: the icons that zoom out, zoom in and reset. */
  zoomOutEventClicked: readonly { readonly icon: string; readonly isDisabled: boolean }[];
}

export type EventType = keyof WidgetEvents;

export type WidgetEvent<Type extends EventType = EventType> = {
  [One in Type]: {
    readonly type: One;
    /** What the customer did. */
    readonly originalEvent?: Event;
    readonly payload: WidgetEvents[One];
  };
}[Type];

/** A payload has to be given, unless the widget's own will do. */
export type PayloadOf<Type extends EventType> = unknown extends WidgetEvents[Type]
  ? [payload?: unknown]
  : [payload: WidgetEvents[Type]];
