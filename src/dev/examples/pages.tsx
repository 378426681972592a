/*
 * Shows a vertical pager of twelve posts with a sideways album in each. The outer pager reports
 * its page to `Pages`, which writes it as a count from one. Inside a post, one `PagerController`
 * joins the album to its dots, while the count of likes is the post's own state.
 */
import IconHeart from "@tabler/icons-react/icons/IconHeart";
import IconMessageCircle from "@tabler/icons-react/icons/IconMessageCircle";
import IconShare3 from "@tabler/icons-react/icons/IconShare3";
import { useState } from "react";
import { localDigits } from "~/core/translations";
import { PageDots } from "~/ui/pager/page-dots";
import { Pager } from "~/ui/pager/pager";
import { PagerController } from "~/ui/pager/pager-controller";
import styles from "./pages.module.css";

const postCount = 12;

/** Posts above each other, each with an album beside it. */
export default function Pages() {
  const [post, setPost] = useState(0);
  return (
    <div className={styles.feed}>
      <Pager
        label="Posts"
        direction="vertical"
        pageCount={postCount}
        renderPage={renderPost}
        onChange={setPost}
        pagesAhead={1}
      />
      <output className={styles.current}>{localDigits(`${post + 1} / ${postCount}`)}</output>
    </div>
  );
}

/**
 * Stands outside `Pages`, so the pager gets the same function again when a change of page renders
 * `Pages` anew.
 */
const renderPost = (index: number) => <Post index={index} />;

function Post({ index }: { index: number }) {
  // Repeats every three posts: 3 pictures for index 0, 1 for index 1, 8 for index 2, then 3 again
  // for index 3.
  const pictureCount = [3, 1, 8][index % 3]!;
  // Made once per mounted post. Only index 2 starts at page 3, its fourth picture, which exists
  // because that post has 8.
  const [album] = useState(() => new PagerController(index === 2 ? 3 : 0));
  const [likes, setLikes] = useState(0);
  return (
    <article className={styles.post} data-post={index}>
      <Pager
        label="Album"
        controller={album}
        pageCount={pictureCount}
        renderPage={(picture) => (
          <div
            className={styles.picture}
            style={{ background: `linear-gradient(hsl(${index * 47 + picture * 20} 60% 45%), #000)` }}
          >
            {localDigits(`${index + 1}.${picture + 1}`)}
          </div>
        )}
      />
      <div className={styles.dots}>
        <PageDots controller={album} pageCount={pictureCount} />
      </div>
      <div className={styles.side}>
        {[IconHeart, IconMessageCircle, IconShare3].map((Icon, place) => (
          <button
            key={Icon.displayName}
            type="button"
            aria-label={["Like", "Comments", "Share"][place]}
            onClick={() => setLikes(likes + 1)}
          >
            <Icon size={30} />
            <small>{localDigits(likes)}</small>
          </button>
        ))}
      </div>
    </article>
  );
}
