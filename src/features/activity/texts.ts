import { texts } from "~/core/translations";

export const text = texts({
  Accept: "پذیرفتن",
  "Accept or decline requests": "درخواست‌ها را بپذیرید یا رد کنید",
  "Commented: {comment}": "نظر داد: {comment}",
  Decline: "رد کردن",
  "Follow requests": "درخواست‌های دنبال کردن",
  "Liked your post": "پست شما را پسندید",
  "Likes, comments and new followers will appear here.":
    "پسندها، نظرها و دنبال‌کننده‌های تازه اینجا دیده می‌شوند.",
  "Mentioned you in a comment": "در نظری از شما نام برد",
  "Mentioned you in a post": "در پستی از شما نام برد",
  "Started following you": "شما را دنبال کرد",
});
