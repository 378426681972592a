import { Bloc } from "~/core/bloc";
import { profileRepository } from "~/data/api/profile-repository";
import { box } from "~/data/session";
import { registeredInviteCode } from "~/data/store/account-values";

interface SendRegisteredInviteCode {
  type: "SendRegisteredInviteCode";
  inviteCode: string;
}

type InviteCodeState =
  | {
      type:
        | "InviteCodeInitial"
        | "RegisteredInviteCodeSendLoading"
        | "RegisteredInviteCodeSubmittedNow"
        /** The account has named another user before, and that one stays. */
        | "RegisteredInviteCodeSubmittedBefore";
    }
  /** There is no such code, or nobody could tell. */
  | { type: "RegisteredInviteCodeError"; isInvalid: boolean };

/** Registers the code of whoever invited the user. */
export class InviteCodeBloc extends Bloc<SendRegisteredInviteCode, InviteCodeState> {
  constructor() {
    super({ type: "InviteCodeInitial" });
  }

  protected async *handle({ inviteCode }: SendRegisteredInviteCode): AsyncGenerator<InviteCodeState> {
    yield { type: "RegisteredInviteCodeSendLoading" };
    const answer = await profileRepository.sendCode(inviteCode);
    if (!answer || answer === "invalid") {
      yield { type: "RegisteredInviteCodeError", isInvalid: answer !== null };
      return;
    }
    box().put(registeredInviteCode, answer.inviteCode);
    yield {
      type: answer.isNew ? "RegisteredInviteCodeSubmittedNow" : "RegisteredInviteCodeSubmittedBefore",
    };
  }
}
